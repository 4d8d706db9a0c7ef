/*
 * Checks PetDataMgr on two points: what a reset pays back and how the handbook groups pets and
 * tasks.
 */
using GameFramework;

namespace Zelk.Player.Tests.Pets;

public sealed class PetTests : GameTest
{
    [Fact]
    public void A_pet_gives_back_what_its_levels_and_breaks_have_cost()
    {
        Table("Pet_Break", """[{"ID":1,"Group":1,"Level":1,"CostProp":{"id":11,"value":2}},{"ID":2,"Group":1,"Level":2,"CostProp":{"id":11,"value":3}},{"ID":3,"Group":2,"Level":1,"CostProp":{"id":11,"value":9}}]""");
        Table("Pet_Grow", """[{"ID":1,"Group":1,"Level":1,"CostProp":{"id":12,"value":9},"CostCoin":9},{"ID":2,"Group":1,"Level":2,"CostProp":{"id":12,"value":1},"CostCoin":10},{"ID":3,"Group":1,"Level":3,"CostProp":{"id":0,"value":5},"CostCoin":20}]""");
        var pets = new PetDataMgr();

        Assert.Empty(pets.GetUpgradeResetProp(1, 0, 1, 1));
        // Break level 2 returns 2 + 3 = 5 of item 11. Pet level 3 returns the costs of levels 2
        // and 3, since a pet begins at level 1: one of item 12 and 10 + 20 = 30 coins as item 1.
        // Cost id 0 is skipped.
        Assert.Equal([(11, 5), (12, 1), (1, 30)], pets.GetUpgradeResetProp(1, 2, 1, 3));
    }

    [Fact]
    public void The_handbook_has_an_entry_for_each_pet_with_its_tasks()
    {
        Table("Pet_Pet", """[{"ID":11,"Group":1},{"ID":12,"Group":1},{"ID":21,"Group":2}]""");
        Table("Pet_Task", """[{"ID":1,"PetID":1,"Group":1},{"ID":2,"PetID":1,"Group":1},{"ID":3,"PetID":7,"Group":1}]""");
        var pets = new PetDataMgr();

        // Task 99 has no row and is passed over.
        pets.UpdatePetHandbookData(1, [new() { Id = 2, Progress = 5 }, new() { Id = 99 }]);
        // Pets 11 and 12 share a group, so they make one entry, shown by the first.
        Assert.Equal([(11, true), (21, false)], pets.GetPetHandbookDataList().Select(entry => (entry.Config.ID, entry.IsActive)));
        Assert.Equal([0, 5], Assert.Single(pets.GetPetHandbookTaskList(1)!).Select(task => task.Progress));
    }
}
