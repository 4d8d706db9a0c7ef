/*
 * Binds a weapon to its unit and table id; derived weapons load their data in OnInit and shoot in
 * Attack.
 */
namespace GameFramework;


/// <summary>Shoots for a unit.</summary>
public class WeaponBase
{
    public EntityBase entity { get; private set; } = null!;

    public int WeaponID { get; private set; }

    public BulletGameData BulletData { get; protected set; } = null!;

    protected ActionManager actionManager { get; } = new();

    public void Init(EntityBase entity, int weaponID)
    {
        (this.entity, WeaponID) = (entity, weaponID);
        // Runs after both fields are set, since derived weapons look up their row by WeaponID.
        OnInit();
        actionManager.Init(false);
    }

    public void DeInit()
    {
        actionManager.DeInit();
        OnDeInit();
    }

    public virtual void Attack() { }

    protected virtual void OnInit() { }

    protected virtual void OnDeInit() { }
}
