/*
 * Checks two ways of using objects again: PooledComponent, which keeps a list of rows at an
 * asked-for length, and ObjectPoolManager, which hands out objects by the name of their original.
 * Both are judged by the identity of what they return and by which objects are active.
 */
#include "TestWorld.h"
#include "core/CoreExtension.h"
#include "core/ObjectPoolManager.h"
#include "core/PooledComponent.h"
#include "core/SceneSpecificObject.h"

using PoolsTest = TestWorld;

TEST_F(PoolsTest, RowsAreUsedAgainAndOnlyMissingOnesMade) {
    auto row = Make<SceneSpecificObject>("Row");
    Ref<Object> list = Make("List");
    PooledComponent<SceneSpecificObject> pool;
    auto show = [](int, Ref<SceneSpecificObject> one) { one->object()->SetActive(true); };
    pool.InitializePooledComponent(5, row, list, show);
    Ref<SceneSpecificObject> third = pool[2];
    // The two rows too many are switched off but stay under the list, ready for the next growth.
    pool.InitializePooledComponent(3, row, list, show);
    EXPECT_EQ(pool.Count(), 3);
    EXPECT_FALSE(pool[3]);
    EXPECT_FALSE(list->Child(3)->IsActive());
    EXPECT_EQ(pool.ListUnusedComponent().size(), 2u);
    int made = 0;
    pool.InitializePooledComponent(7, row, list, show, {}, [&](auto) { ++made; });
    // Five rows exist already, so asking for seven makes 7 - 5 = 2, and the callback for new rows
    // runs just for those.
    EXPECT_EQ(made, 2);
    EXPECT_TRUE(pool[2] == third);
    EXPECT_TRUE(list->Child(3)->IsActive());

    // An index outside the list changes nothing, while index 0 gives one row back: 7 - 1 = 6.
    pool.ReturnItemComponent(9);
    pool.ReturnItemComponent(0);
    EXPECT_EQ(pool.Count(), 6);
    EXPECT_FALSE(list->Child(0)->IsActive());
}

TEST_F(PoolsTest, ObjectsComeBackByName) {
    auto pools = ObjectPoolManager::Instance();
    Ref<Object> original = Make("Walker");
    pools->RegisterPool(original, 1, false);
    EXPECT_FALSE(pools->SpawnFromPool("Nobody", true));
    Ref<Object> street = Make("Street");
    Ref<Object> first = pools->SpawnFromPool("Walker", true, street, {1, 2, 3});
    Ref<Object> second = pools->SpawnFromPool("Walker", false, street);
    EXPECT_TRUE(first->IsActive());
    EXPECT_FALSE(second->IsActive());
    EXPECT_EQ(first->LocalPosition(), Vec3(1, 2, 3));
    pools->BackToPool(first);
    // Giving back the same object a second time must be tolerated.
    pools->BackToPool(first);
    pools->BackToPool(second);
    EXPECT_FALSE(first->IsActive());
    second->SetParent(nullptr);
    // This one is destroyed while it lies in the pool, so the next spawn has to skip it and take
    // second.
    first->Destroy();
    Ref<Object> third = pools->SpawnFromPool("Walker", true);
    EXPECT_TRUE(third == second) << "a destroyed one is passed over";
    EXPECT_FALSE(pools->SpawnFromPool("Walker", true) == second);
}

TEST_F(PoolsTest, ASharedPoolHandsOutItsObjectsInTurn) {
    auto pools = ObjectPoolManager::Instance();
    pools->RegisterPool(Make("Lamp"), 2, true);
    Ref<Object> a = pools->SpawnFromPool("Lamp", true), b = pools->SpawnFromPool("Lamp", true);
    EXPECT_FALSE(a == b);
    // Both lamps are out, yet a shared pool does not make a third: it starts again with the first.
    EXPECT_TRUE(pools->SpawnFromPool("Lamp", true) == a);
    // A return does not change the turn. The next one is still b, then a.
    pools->BackToPool(a);
    EXPECT_TRUE(pools->SpawnFromPool("Lamp", true) == b);
    EXPECT_TRUE(pools->SpawnFromPool("Lamp", true) == a);
}
