namespace GameFramework;

/// <summary>The shakes of the battle's camera; the clip of each is "CamShake_" and its name.</summary>
public enum CameraShakeType
{
    Crit = 0,
    BridgeDown = 1,
    FirstDrop = 2,
    EquipDrop = 3,
}
