/*
 * Checks that a visitor in a room opens its own screen only when the hero comes near. The tables
 * of the offers are loaded first, then the room is entered and the visitor placed in it.
 */
using GameFramework;
using Zelk.Assets;
using Zelk.Tables;
using Room = GameFramework.Room;

namespace Zelk.Game.Tests.Battle;

public sealed class VisitorTests : BattleScreenTest
{
    [Theory]
    [InlineData(9001, nameof(BattleRollUI))]
    [InlineData(MapCreator.DemonID, nameof(EventDemonUI))]
    [InlineData(MapCreator.AngelID, nameof(EventAngelUI))]
    public void Whoever_waits_in_a_room_makes_an_offer_to_the_hero_who_comes(int visitor, string offer)
    {
        foreach (var name in (string[])[nameof(BattleRollSkillTableData), nameof(EventDemonTableData), nameof(EventAngleTableData)])
            Table(name, AssetSystem.Load<TextAsset>(name)!.Text);
        BattleManager.RoomGenerate.EnterRoom(new Room(1));
        MapCreator.LoadEntity(visitor, 8, 3);
        Engine.StepFrames(10);
        // Ten frames with the hero elsewhere prove that the visitor's presence alone opens
        // nothing.
        Assert.False(UISystem.IsOpen(offer));

        // The same cell as the visitor's, so the two meet.
        Hero.SetPosition(MapCreator.GetWorldPosition(8, 3));
        Engine.StepFrames(10);

        Assert.True(UISystem.IsOpen(offer));
    }
}
