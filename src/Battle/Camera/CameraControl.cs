using Zelk.Animation;
using Zelk.Graphics;

namespace GameFramework;

/// <summary>The battle's camera: it keeps to the hero, shakes with the blows, and has a light for battles and one for the rest.</summary>
public sealed class CameraControl : PauseObject
{
    /// <summary>How far towards the player's side the camera may go.</summary>
    public static readonly IReadOnlyDictionary<RoomSize, float> RoomCameraZLimitMin =
        new Dictionary<RoomSize, float> { [RoomSize.Small] = -16, [RoomSize.Middle] = -19, [RoomSize.Large] = -22 };

    /// <summary>How far towards the door a free view may go; the camera that keeps to the hero needs no such limit.</summary>
    public static readonly IReadOnlyDictionary<RoomSize, float> RoomCameraZLimitMax =
        new Dictionary<RoomSize, float> { [RoomSize.Small] = -6, [RoomSize.Middle] = -3, [RoomSize.Large] = 0 };

    // How much of what lies behind the side walls is seen at most.
    private const float BehindWalls = 1;

    // At the door the hero goes on alone, or half of the picture would show what lies behind it while foes fight below its edge.
    private const float BeforeDoor = 5;

    private Transform mapCameraTransform = null!;
    private ClipPlayer mapCameraAnimation = null!;
    private SceneObject uiLight = null!;
    private SceneObject battleLight = null!;
    private SceneObject hardLight = null!;
    private SceneObject abyssLight = null!;
    private Vector3 mapCameraFollowOffset;

    static CameraControl() => Statics.Register(typeof(CameraControl), static () => Instance = null);

    /// <summary>The rig of the loaded scene.</summary>
    public static CameraControl? Instance { get => field.OrNull(); private set; }

    public Camera mapCamera { get; private set; } = null!;

    /// <summary>Each difficulty has a battle light of its own.</summary>
    public void SwitchBattleLight(bool isBattle)
    {
        var difficulty = BattleManager.BattleModeData?.Difficulty ?? DifficultyLevel.Normal;
        battleLight.SetActive(isBattle && difficulty == DifficultyLevel.Normal);
        hardLight.SetActive(isBattle && difficulty == DifficultyLevel.Hard);
        abyssLight.SetActive(isBattle && difficulty == DifficultyLevel.Abyss);
        uiLight.SetActive(!isBattle);
    }

    public void SetMapCameraVisible(bool visible) => mapCamera.SceneObject.SetActive(visible);

    public void MapCameraShake(CameraShakeType type)
    {
        var clip = type switch
        {
            CameraShakeType.Crit => "CamShake_Crit",
            CameraShakeType.BridgeDown => "CamShake_BridgeDown",
            CameraShakeType.FirstDrop => "CamShake_FirstDrop",
            CameraShakeType.EquipDrop => "CamShake_EquipDrop",
            _ => "",
        };
        mapCameraAnimation.Play(clip);
    }

    protected override void OnCreated()
    {
        Instance = this;
        mapCamera = SceneObject.FindInTree("MapCamera")!.GetComponent<Camera>()!;
        TipFlyManager.MapCamera = mapCamera;
        mapCameraFollowOffset = mapCameraTransform.LocalPosition;
        SwitchBattleLight(false);
    }

    // After the units have moved, and before what hangs above them looks where they are seen.
    protected override void OnLateUpdate()
    {
        if (!BattleManager.HeroEntity.IsAlive() || BattleManager.RoomGenerate.CurrentRoom is not { } room) return;
        var place = BattleManager.HeroEntity.Transform.Position + mapCameraFollowOffset;
        place.Z = Math.Max(Math.Min(place.Z, room.Height / 2f - BeforeDoor + mapCameraFollowOffset.Z), RoomCameraZLimitMin[room.RoomSize]);
        mapCameraTransform.Position = place;
        var aside = Math.Max(room.Width / 2f + BehindWalls - SeenAside(BattleManager.HeroEntity.Transform.Position), 0);
        mapCameraTransform.Position = place with { X = Math.Clamp(place.X, -aside, aside) };
    }

    /// <summary>Moves something aside until it is seen whole.</summary>
    public void KeepInSight(Transform thing, float halfWidth)
    {
        // An effect that is used again has it where it was moved to.
        thing.LocalPosition = thing.LocalPosition with { X = 0 };
        var place = thing.Position;
        var (middle, aside) = (mapCameraTransform.Position.X, Math.Max(SeenAside(place) - halfWidth, 0));
        thing.Position = place with { X = Math.Clamp(place.X, middle - aside, middle + aside) };
    }

    /// <returns>How many units to each side are seen at the depth of a place. A narrow window shows less.</returns>
    private float SeenAside(Vector3 place) =>
        0.5f / MathF.Max(mapCamera.WorldToViewport(place + Vector3.UnitX).X - mapCamera.WorldToViewport(place).X, 0.01f);
}
