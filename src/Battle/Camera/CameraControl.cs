namespace GameFramework;


public enum CameraShakeType
{
    Crit = 0,
    BridgeDown = 1,
    FirstDrop = 2,
    EquipDrop = 3,
}

/// <summary>The battle's camera: it follows the hero and shakes with the blows.</summary>
public sealed class CameraControl : PauseObject
{
    public static CameraControl? Instance { get; private set; }

    public void SwitchBattleLight(bool isBattle) { }

    public void SetMapCameraVisible(bool visible) { }

    public void MapCameraShake(CameraShakeType type) { }

    protected override void OnCreated() => Instance = this;
}
