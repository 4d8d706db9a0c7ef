using Zelk.Tweens;

namespace GameFramework;

/// <summary>The running battle: its hero, its rooms, and what others hear of them.</summary>
public static partial class BattleManager
{
    private const float DropHeight = 10;
    private const float DropSeconds = 0.3f;

    private static readonly Action<float> onUpdate = OnUpdate;

    static BattleManager() => Statics.Register(typeof(BattleManager), static () =>
    {
        (HeroEntity, BattleHandler, BattleModeData, Mode, IsDecided, IsSubStageComplete) = (null, null, null, BattleMode.None, false, false);
        (moveJoy, RoomGenerate) = (null, new());
        hpSliderPool.Clear();
    });

    /// <summary>A battle begins; its hero stands ready.</summary>
    public static event Action? Event_OnBegin;

    public static event Action? Event_OnEnd;

    public static event Action<Room>? Event_OnExitRoom;

    public static event Action<Room>? Event_OnEnterRoom;

    /// <summary>The room's content stands and the hero may act.</summary>
    public static event Action<Room>? Event_OnRoomReady;

    /// <summary>A cleared room opens its door.</summary>
    public static event Action<Room>? Event_OnKillAllMonster;

    /// <summary>The hero has landed in the first room with skills to choose.</summary>
    public static event Action? Event_OnStartSkillsOffered;

    /// <summary>The hero has met somebody who offers something.</summary>
    public static event Action<BattleMapEvent>? Event_OnVisitorMet;

    /// <summary>The hero died, and may be revived.</summary>
    public static event Action? Event_OnRebornOffered;

    /// <summary>The battle is won, or lost for good: its result can be shown.</summary>
    public static event Action? Event_OnDecided;

    /// <summary>The player has left the battle without a result.</summary>
    public static event Action? Event_OnAbandoned;

    public static EntityHero? HeroEntity { get; private set; }

    public static RoomGenerateBase RoomGenerate { get; private set; } = new();

    /// <summary>The hero went through the last door.</summary>
    public static bool IsSubStageComplete { get; set; }

    /// <summary>A cleared room walks the hero out by itself.</summary>
    public static bool CanAutoLeaveRoom { get; set; }

    public static BattleMode Mode { get; set; }

    public static BattleHandler? BattleHandler { get; set; }

    public static GameModeBase? BattleModeData { get; set; }

    /// <summary>The first result counts: doors, deaths and revivals after it change nothing.</summary>
    public static bool IsDecided { get; private set; }

    /// <summary>Makes the hero of a new battle.</summary>
    public static void Init(BattleMode mode)
    {
        Mode = mode;
        (IsSubStageComplete, IsDecided) = (false, false);
        CreateBattleModeData();
        ShowMap(true);
        Simulator.Instance.Clear();
        DropItemMgr.Init();
        CreateJoy();
        CreatePlayer();
        Updater.AddUpdate("BattleManager", onUpdate);
        CanAutoLeaveRoom = GuideSystem.IsGuideEnd("AutoLeaveRoom") && LocalSaveSystem.LoadAutoLeaveRoom();
        Event_OnBegin.Raise();
    }

    /// <summary>Builds the rooms' scenes and enters the first room.</summary>
    public static async Task SwitchMode()
    {
        // Half a room behind the loading screen would only take time to draw.
        CameraControl.Instance?.SetMapCameraVisible(false);
        await MapCreator.Init();
        CameraControl.Instance?.SetMapCameraVisible(true);
        RoomGenerate.Init();
        RoomGenerate.GuideEndAction = static () => GuideEndAction().Forget();
        HeroEntity?.SetPosition(RoomGenerate.GetPlayerBornPos());
    }

    /// <summary>Lets the hero fall into the first room.</summary>
    public static void PlayHeroDropAnimation()
    {
        if (HeroEntity is not { } hero) return;
        hero.runningSmoke.SetActive(false);
        var place = hero.Position;
        hero.SetPosition(place with { Y = DropHeight });
        hero.Transform.MoveTo(place, DropSeconds).Ease(Ease.Linear).OnEnd(() => HeroDropAnimationFinish(hero));
    }

    /// <summary>Ends the battle, and leaves nothing of it behind.</summary>
    public static void DeInit()
    {
        EnableJoy(false);
        GameLogic.SetPace(1);
        BulletManager.RecycleAllBullet();
        EntityManager.DeInit();
        (Mode, BattleModeData) = (BattleMode.None, null);
        ShowMap(false);
        EntityManager.ResetKills();
        DropItemMgr.DeInit();
        moveJoy?.SceneObject.SetActive(false);
        if (HeroEntity is { } hero)
        {
            hero.DeInit();
            hero.SceneObject.SetActive(false);
            HeroEntity = null;
        }
        RoomGenerate.DeInit();
        MapCreator.UnloadRoom();
        FloatingText.RecycleAll();
        VFXSystem.RecycleDoorOpened();
        GameLogic.RecycleAllInstance();
        TimeClock.Clear();
        Updater.RemoveUpdate("BattleManager", onUpdate);
        Event_OnEnd.Raise();
    }

    internal static void OfferReborn() => Event_OnRebornOffered.Raise();

    internal static void Decide()
    {
        if (IsDecided) return;
        IsDecided = true;
        EnableJoy(false);
        Event_OnDecided.Raise();
    }

    internal static void Abandon()
    {
        IsDecided = true;
        Event_OnAbandoned.Raise();
    }

    private static void ShowMap(bool isBattle)
    {
        if (CameraControl.Instance is not { } camera) return;
        camera.SetMapCameraVisible(isBattle);
        camera.SwitchBattleLight(isBattle);
    }

    private static void CreateBattleModeData()
    {
        (BattleModeData, BattleHandler) = Mode switch
        {
            BattleMode.MainStage => (new GameModeMainStage(), new AdvBattleHandler()),
            BattleMode.Dungeon => (new GameModeDungeon(), new DungeonBattleHandler()),
            _ => ((GameModeBase?)null, BattleHandler),
        };
    }

    private static void CreatePlayer()
    {
        HeroEntity = MapCreator.CreatePlayerEntity() ?? throw new InvalidOperationException("There is no template PlayerEntity");
        HeroEntity.Init(HeroModel.CurUseHeroGameData!.ID);
        foreach (var skill in HeroModel.GetAllSkill())
        {
            HeroEntity.AddInitialSkill(skill);
            HeroEntity.UpdateSkillList(skill);
        }
        BattleHandler?.OnCreateEntityHero(HeroEntity);
        HeroEntity.SetPosition(Vector3.Zero);
    }

    private static void HeroDropAnimationFinish(EntityHero hero)
    {
        if (hero != HeroEntity) return;
        hero.runningSmoke.SetActive(true);
        VFXSystem.PlayHeroDropSmoke(hero.Position);
        CameraControl.Instance?.MapCameraShake(CameraShakeType.FirstDrop);
        hero.SetMoveState(EntityMoveState.Running);
        if (RoomGenerate.ChapterIndex == 0 && hero.entityData.attribute.ExtraSkill.Value > 0) Event_OnStartSkillsOffered.Raise();
    }

    // Begins anew after a lesson, from a fresh first room on.
    private static async Task GuideEndAction()
    {
        RoomGenerate.DeInit();
        await MapCreator.Init();
        RoomGenerate.Init();
        RoomGenerate.EnterDoor();
    }

    // Before the monsters think: they go where the crowd lets them.
    private static void OnUpdate(float delta)
    {
        EntityManager.TellCrowd();
        Simulator.Instance.setTimeStep(delta);
        Simulator.Instance.doStep();
    }
}
