using System.Numerics;
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Frames;
using Zelk.Maths;
using Zelk.Objects;
using Zelk.Platform;
using Zelk.Templates;
using Task = System.Threading.Tasks.Task;
using Timer = GameFramework.Timer;

namespace Zelk.Desktop.Looking;

/// <summary>Has a hero fight in one room for ever, by the rules of the game but without an account: whoever falls is replaced.</summary>
public sealed class SampleBattle : Component
{
    private const long WeaponInstance = 1;

    private static string nextRoom = "";
    private static string nextBack = "";

    private string wayBack = "";
    private int born;

    [Authored] public int Hero { get; set; } = 1006;

    [Authored] public int Weapon { get; set; } = 1010101;

    /// <summary>They come in turn, this many at once.</summary>
    [Authored] public int[] Units { get; set; } = [3001];

    [Authored] public int AtOnce { get; set; } = 8;

    /// <summary>Obstacles of the room: the cell's column and row.</summary>
    [Authored] public Vector2[] Obstacles { get; set; } = [];

    /// <summary>What the hero's bullets lay on whom they hit.</summary>
    [Authored] public int[] Debuffs { get; set; } = [];

    /// <summary>What lies on the hero itself.</summary>
    [Authored] public int[] Buffs { get; set; } = [];

    /// <summary>The hero's attributes on top of its own, as tables write them.</summary>
    [Authored] public string[] Attributes { get; set; } = [];

    /// <summary>Skills that the hero has learnt.</summary>
    [Authored] public int[] Skills { get; set; } = [];

    [Authored] public int Seed { get; set; } = 4;

    /// <summary>The map of a room to fight in, with those who wait there; without one they come into an empty room.</summary>
    [Authored] public string Room { get; set; } = "";

    /// <summary>Shows what lies over a battle, too.</summary>
    [Authored] public bool HasScreen { get; set; }

    /// <summary>Fights in a room of the game.</summary>
    /// <param name="room">The name of its map.</param>
    /// <param name="back">The scene that Escape leads to, if any.</param>
    public static void Fight(string room, string back = "")
    {
        (nextRoom, nextBack) = (room, back);
        Scenes.Load("OneRoom");
    }

    protected override void OnStarted()
    {
        if (nextRoom.Length > 0) (Room, wayBack, nextRoom, nextBack) = (nextRoom, nextBack, "", "");
        Begin().Forget();
    }

    private async Task Begin()
    {
        Services.Start();
        // Effects return by the server's clock, which only runs for a player; pictures have a time of their own.
        TimerSystem.MonotonicMilliseconds = static () => (long)(Clock.UnscaledTime * 1000);
        TimerSystem.ResetSeverTimestamp(1, 0);
        Chance.Seed(Seed);
        HeroModel.Init(new HeroInfoNotify { CurHeroId = Hero, Hero = { new Hero { Id = Hero, Lv = 1 } } });
        BagModel.Initialize(new PropsPack { Equipments = { new ItemEquip { Id = WeaponInstance, ItemId = Weapon, Count = 1, State = 1, Level = 1 } } });
        BattleManager.BattleHandler = new EndlessBattle();
        BattleManager.Init(GameFramework.BattleMode.None);
        if (Room.Length == 0)
        {
            BattleManager.RoomGenerate.EnterRoom(new Room(1));
        }
        else
        {
            var room = new Room(1, 0, Room);
            BattleManager.BattleModeData = new OneRoom(room);
            GameFramework.CameraControl.Instance?.SwitchBattleLight(true);
            await MapCreator.Init();
            BattleManager.RoomGenerate.EnterRoom(room);
        }
        foreach (var cell in Obstacles)
            MapCreator.LoadEntity(1001, (int)cell.X, (int)cell.Y);
        var hero = BattleManager.HeroEntity!;
        foreach (var attribute in Attributes)
            hero.entityData.ApplyAttributes(attribute, false);
        foreach (var debuff in Debuffs)
            hero.AddDebuff(debuff);
        foreach (var buff in Buffs)
            hero.AddBuff(buff, hero, 1);
        foreach (var skill in Skills)
            hero.AddSkill(skill);
        if (HasScreen) UISystem.Show<BattleUI>();
    }

    protected override void OnUpdate()
    {
        if (wayBack.Length > 0 && InputState.WasPressed(Key.Escape)) Scenes.Load(wayBack);
        TimerSystem.Update();
        Timer.Update();
        if (BattleManager.HeroEntity is not { } hero) return;
        if (hero.ShouldDie()) return;
        while (Room.Length == 0 && EntityManager.GetAliveEntityCount() < AtOnce && Units.Length > 0)
            Add(Units[born++ % Units.Length]);
    }

    private static void Add(int unit)
    {
        var cell = MapCreator.GetNearestEmptyGrid(new(Chance.Range(-7.5f, 7.5f), 0, Chance.Range(-1f, 6f)));
        var place = MapCreator.GetWorldPosition(cell);
        VFXSystem.PlayCreateUnitEffect(place);
        MapCreator.CreateUnitEntity(unit, place, false, false);
    }

    private sealed class OneRoom(Room room) : GameModeBase
    {
        // A map's name begins with its difficulty.
        public override DifficultyLevel Difficulty => Enum.TryParse(room.RoomAssetName.Split('_')[0], out DifficultyLevel difficulty) ? difficulty : DifficultyLevel.Normal;

        public override IDIntValue[]? GetMonsterAttributes() => null;

        public override IDIntValue[]? GetMapAttributes(int chapterIndex) => null;

        public override string[] GetRoomAssetNames(int chapterIndex) => [room.RoomAssetName];

        public override int GetChapterCount() => 1;

        public override string GetSceneName(RoomSize size, string sizeStr) => $"Map{room.StageID:D2}_{sizeStr}";

        public override int GetStageId() => room.StageID;
    }
}
