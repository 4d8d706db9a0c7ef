/*
 * Confines a battle to one chapter in the given room, with the same added attributes for its foes
 * each time. Arena sets it as BattleModeData before calling SwitchMode.
 */
using GameFramework;

namespace Zelk.Duel;

/// <summary>A room whose foes bear enough blows to tell one hero from another.</summary>
internal sealed class OneRoom(Room room) : GameModeBase
{
    private const int HealthPercent = 6;
    private const int AttackPercent = 10;

    private static readonly IDIntValue[] foes = [new(HealthPercent, 30000), new(AttackPercent, 20000)];

    public override IDIntValue[] GetMonsterAttributes() => foes;

    public override IDIntValue[]? GetMapAttributes(int chapterIndex) => null;

    public override string[] GetRoomAssetNames(int chapterIndex) => [room.RoomAssetName];

    public override int GetChapterCount() => 1;

    /// <summary>
    /// The stage has at least two digits: 7 gives Map07_ and then the size.
    /// </summary>
    public override string GetSceneName(RoomSize size, string sizeStr) => $"Map{room.StageID:D2}_{sizeStr}";

    public override int GetStageId() => room.StageID;
}
