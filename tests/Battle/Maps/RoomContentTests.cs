/*
 * Builds small rooms cell by cell and checks what entering them creates: monsters, obstacles,
 * waves, saws, totems, figures and water. Map writes the ids into the first layer, and Enter notes
 * the time, enters the room and parks the hero out of the way with his attack off. Tests then run
 * the clock and read EntityManager, MapCreator, the path grid or the scene objects found through
 * Obstacle. Times are measured from Start, which Enter sets anew for each room.
 */
using System.Numerics;
using Common.Util;
using GameFramework;
using Zelk.Objects;
using Zelk.Tables;
using Room = GameFramework.Room;

namespace Zelk.Battle.Tests.Maps;

public sealed class RoomContentTests : BattleTest
{
    /// <summary>
    /// A spot away from the cells the tests fill, so that the hero touches nothing until a test
    /// moves him.
    /// </summary>
    private static readonly Vector3 aside = new(-7, 0, -6);

    [Fact]
    public void A_room_holds_what_its_map_names_and_the_next_one_begins_anew()
    {
        Enter(Map((3001, 5, 4), (1001, 8, 7), (1003, 3, 3)));
        var crate = Obstacle(1003, 3, 3);

        Assert.Equal(MapCreator.GetWorldPosition(5, 4), Assert.Single(EntityManager.MonsterList).Position);
        // A monster takes its cell only for IsDynamicEmpty, while an obstacle takes it for IsEmpty
        // too. A cell outside the map counts as empty here.
        Assert.Equal((false, false, true, true), (MapCreator.IsEmpty(8, 7), MapCreator.IsDynamicEmpty(5, 4), MapCreator.IsEmpty(5, 4), MapCreator.IsEmpty(-1, 0)));
        Assert.True(Path.IsObstacle(3, 3));
        // Breaking the crate has to free its cell for path finding at once, with no time run in
        // between.
        crate.GetComponent<EntityObstacleBreakable>()!.PlayBrokenAnimation();
        Assert.False(Path.IsObstacle(3, 3));

        EntityManager.DeInit();
        MapCreator.UnloadRoom();
        Enter(Map((1003, 4, 4)));

        Assert.Empty(EntityManager.MonsterList);
        // The broken crate is used again for the next room under a new name, so its collider must
        // have been switched back on.
        Assert.Same(crate, Obstacle(1003, 4, 4));
        Assert.True(crate.FindInTree("intactCollider")!.GetComponent<Zelk.Physics.Collider>()!.Enabled);
        Assert.True(MapCreator.IsEmpty(8, 7));
    }

    [Fact]
    public void Waves_come_by_the_clock_or_as_soon_as_the_last_one_is_beaten()
    {
        var room = Map();
        room.SetRoomType(RoomType.Wave);
        room.SetWaveCount(3);
        for (var wave = 0; wave < 3; wave++)
            room.Data.GetLayerTileIDArray(wave)[2, 3 + wave] = 3001;
        var announced = new List<float>();
        MapCreator.Event_CreateWave += _ => announced.Add(MathF.Round(Clock.Time - Start));
        // The waves wait on GameFramework.Timer, so it is driven along with the clock here.
        Updater.AddUpdate("Delays", static _ => GameFramework.Timer.Update());
        Enter(room);

        // A door test while a wave is on its way must not skip it.
        MapCreator.WaveRoomCreateNextWave();
        Run(16.7f);
        Assert.Equal(2, EntityManager.MonsterList.Count);
        // The second wave came at 15 and none is on its way now, so this call brings the third at
        // once. It is announced at about 16.7, which rounds to 17, instead of a full wait later.
        MapCreator.WaveRoomCreateNextWave();
        Run(30);

        Assert.Equal([0, 15, 17], announced);
        Assert.Equal(3, EntityManager.MonsterList.Count);
    }

    [Fact]
    public void A_saw_runs_to_the_end_of_its_straight_track_and_back_and_cuts_once_at_each_pass()
    {
        // The track runs up column 8 from row 5 to row 2. The piece at (9, 2) lies beside its end
        // and must not lead the saw round the corner.
        Enter(Map((2002, 8, 2), (2002, 8, 3), (2002, 8, 4), (2003, 8, 5), (2002, 9, 2)));
        var saw = Obstacle(2001, 8, 5).Transform;
        var (from, to) = (MapCreator.GetWorldPosition(8, 5), MapCreator.GetWorldPosition(8, 2));
        var hits = 0;
        Hero.Event_OnHitted += (_, _) => hits++;

        Run(1);
        Assert.True(Vector3.Distance(to, saw.Position) < 0.1f, saw.Position.ToString());
        Run(1);
        Assert.True(Vector3.Distance(from, saw.Position) < 0.2f, saw.Position.ToString());

        // The hero stands where the saw turns. A round trip takes two seconds, so four seconds
        // bring two passes and one cut for each.
        Hero.SetPosition(MapCreator.GetWorldPosition(8, 2));
        Run(4);
        Assert.Equal(2, hits);
    }

    [Fact]
    public void A_spinning_totem_strikes_once_a_second_however_many_arms_it_has()
    {
        Enter(Map((1005, 8, 7)));
        Hero.SetPosition(MapCreator.GetWorldPosition(8, 7) + new Vector3(1.2f, 0, 0));
        var hits = new List<float>();
        Hero.Event_OnHitted += (_, _) => hits.Add(Clock.Time - Start);

        // The totem rests first, so nothing may strike until just before that time is over.
        Run(GameConfig.GetTotemIdleTime() - 0.1f);
        Assert.Empty(hits);
        Run(GameConfig.GetTotemRotateTime());

        Assert.InRange(hits.Count, 2, 3);
        // Pairs each hit with the next one and asks for more than a second between them, whichever
        // arm struck.
        Assert.All(hits.Zip(hits.Skip(1)), static pair => Assert.True(pair.Second - pair.First > 1));
    }

    [Fact]
    public void A_figure_waits_for_the_hero_and_goes_when_touched()
    {
        Enter(Map((9003, 8, 3)));
        // A monster on the figure's own cell must not set it off.
        Monster(3001, MapCreator.GetWorldPosition(8, 3).X, MapCreator.GetWorldPosition(8, 3).Z);
        Run(0.5f);
        Assert.True(MapCreator.HasMapEventEntity);

        Hero.SetPosition(MapCreator.GetWorldPosition(8, 3));
        Run(0.1f);

        Assert.Equal((false, false), (MapCreator.HasMapEventEntity, Path.IsObstacle(8, 3)));
    }

    [Fact]
    public void Water_has_a_bank_only_where_it_ends()
    {
        Enter(Map((1006, 4, 4), (1006, 5, 4), (1006, 4, 5)));

        var banks = new List<TilingRule>();
        Obstacle(1006, 4, 4).GetComponentsInTree(banks, includeInactive: true);

        // Water lies to the right in (5, 4) and in the next row in (4, 5), so only the two other
        // sides of (4, 4) show a bank. Hidden banks are collected as well and sorted out here.
        Assert.Equal(["far", "left"], banks.Where(static side => side.SceneObject.FindChild("sceneObject")!.IsActive).Select(static side => side.SceneObject.Name));
    }

    [Fact]
    public void Free_cells_are_sought_further_out_until_there_are_some()
    {
        var room = Map();
        // Fills the 5 by 5 cells around (8, 6), so the first free ring is three cells out and has
        // 7 * 7 - 5 * 5 = 24 cells.
        for (var y = 4; y <= 8; y++)
            for (var x = 6; x <= 10; x++)
                room.Data.GetLayerTileIDArray(0)[y, x] = 1001;
        Enter(room);
        var middle = MapCreator.GetWorldPosition(8, 6);

        Assert.Equal(24, MapCreator.GetEmptyGridList(middle, 0).Count);
        Assert.Equal(24, MapCreator.GetEmptyGridRingList(middle, 1, 0).Count);
        // Nearest goes by rings, not by straight distance: (5, 3) is a corner of the ring,
        // although (8, 3) lies closer.
        Assert.Equal(new Point(5, 3), MapCreator.GetNearestEmptyGrid(middle));
        Assert.Equal([new Point(0, 0)], MapCreator.GetEmptyGridList(MapCreator.GetWorldPosition(0, 0), 0));
    }

    [Fact]
    public void A_monster_may_split_into_its_own_kind_as_often_as_its_line_allows()
    {
        Enter(Map((3001, 8, 5)));
        // One division into three pieces of the same kind. The pieces get a count of 0, so they
        // die for good when killed in turn.
        EntityManager.MonsterList[0].SetDivideData(3001, 1, 3);

        GameLogic.SendHit_Skill(EntityManager.MonsterList[0], -1000000);
        Run(1);
        Assert.Equal([0, 0, 0], EntityManager.MonsterList.Select(static piece => piece.divideCount));
        Assert.Equal(3, EntityManager.MonsterList.Select(static piece => MapCreator.GetRoomXY(piece.Position)).Distinct().Count());

        // Works on a copy, since killing may change the list while it is being walked.
        foreach (var piece in EntityManager.MonsterList.ToArray())
            GameLogic.SendHit_Skill(piece, -1000000);
        Run(3);
        Assert.Empty(EntityManager.MonsterList);
    }

    private static float Start { get; set; }

    private static AStarPath Path => BattleManager.RoomGenerate.AStarPath;

    private static Room Map(params (int ID, int X, int Y)[] cells)
    {
        var room = new Room(1);
        // Cells are given as column and row, but the array is indexed by row first.
        foreach (var (id, x, y) in cells)
            room.Data.GetLayerTileIDArray(0)[y, x] = id;
        return room;
    }

    private static void Enter(Room room)
    {
        // Set before the room is entered, because the first wave is announced during EnterRoom and
        // has to count as 0.
        Start = Clock.Time;
        BattleManager.RoomGenerate.EnterRoom(room);
        Hero.attackCtrl.Disabled = true;
        Hero.SetPosition(aside);
    }

    private static SceneObject Obstacle(int id, int x, int y) => GameNode.MapEntity.SceneObject.FindChild($"ObstacleEntity_{id}_{x}_{y}")!;
}
