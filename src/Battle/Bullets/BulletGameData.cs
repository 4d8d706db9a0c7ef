namespace GameFramework;


/// <summary>How the bullets of a weapon fly, as its row says; times in seconds.</summary>
public sealed class BulletGameData
{
    public BulletBallistic ballistic { get; set; }

    public string[] attributes { get; set; } = [];

    public float[] ballisticArgs { get; set; } = [];

    public BulletStartPoint startPoint { get; set; }

    public float triggerInterval { get; set; }

    public float speed { get; set; }

    public Vector3 rotateSpeed { get; set; }

    public float flyTime { get; set; }

    public float aliveTime { get; set; }

    public float hitBackRatio { get; set; }

    public int[] buffIDs { get; set; } = [];

    public int[] debuffIDs { get; set; } = [];

    public float destroyDelay { get; set; }

    public BulletDestroyAttribute destroyEffectAttributes { get; set; }

    public bool isForceHorizontal { get; set; }

    public void Init(HeroWeaponTableData row) { }

    public void Init(MonsterWeaponTableData row) { }
}
