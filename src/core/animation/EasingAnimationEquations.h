// Easing for those who move things themselves, frame by frame: t seconds into a change of c from b that takes d.
#pragma once

struct EasingAnimationEquations {
    static double CubicEaseOut(double t, double b, double c, double d) {
        double u = t / d - 1;
        return c * (u * u * u + 1) + b;
    }
    static double CubicEaseIn(double t, double b, double c, double d) {
        double u = t / d;
        return c * u * u * u + b;
    }
    static double QuintEaseOut(double t, double b, double c, double d) {
        double u = t / d - 1;
        return c * (u * u * u * u * u + 1) + b;
    }
};
