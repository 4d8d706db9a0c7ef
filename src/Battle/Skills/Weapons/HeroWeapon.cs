/*
 * Fires the hero's volleys, shaped by the bullet counts among the hero's attributes. Attack fires
 * one volley at once and queues a start position and a delayed action for each repeat. Volley then
 * works out angles and start points, and Fire gets and aims the single bullets.
 */
namespace GameFramework;

/// <summary>The hero's weapon: a volley forwards, backwards and sideways for each attack, as its skills have it.</summary>
public sealed class HeroWeapon : WeaponBase
{
    private const float Gap = 0.7f;

    // Where the volleys to come begin.
    private readonly Queue<Vector3> later = new();
    /// <summary>
    /// One delegate serves all repeats: each run takes the oldest start from the queue, so every
    /// Enqueue needs exactly one delayed action.
    /// </summary>
    private readonly Action fireLater;
    private string? sound;

    public HeroWeapon() => fireLater = () => Volley(later.Dequeue());

    public HeroWeaponTableData weaponTableData { get; private set; } = null!;

    public override void Attack()
    {
        var spawn = entity.GetBulletSpawnNode(0).Position;
        if (sound != null) SoundSystem.PlayOneShot(sound);
        Volley(spawn);
        var repeats = entity.entityData.attribute.Bullet_Continue.Value;
        // Counts from 1 because the first volley has already left: a value of 3 adds two more.
        // Their start is fixed now, but Volley reads aim and bullet counts when it runs.
        for (var i = 1; i < repeats; i++)
        {
            later.Enqueue(spawn);
            actionManager.AddActionWaitDelegate(weaponTableData.ContinueInterval / 1000f, fireLater);
        }
    }

    protected override void OnInit()
    {
        weaponTableData = TableDataSystem.GetSingleHeroWeaponTableData(WeaponID) ?? throw new ArgumentException($"There is no weapon {WeaponID}");
        BulletData = new BulletGameData();
        BulletData.Init(weaponTableData);
        sound = SoundOf(CharacterModel.WeaponType);
    }

    /// <summary>
    /// Starts left over would otherwise be taken by the first repeats after another Init.
    /// </summary>
    protected override void OnDeInit() => later.Clear();

    private void Volley(Vector3 from)
    {
        var attribute = entity.entityData.attribute;
        var aim = entity.attackCtrl.TargetBodyPosition;
        var angle = Utils.GetAngle(aim - from);
        for (var i = 0; i < attribute.Bullet_Forward.Value; i++)
        {
            // Start and aim shift by the same amount, so the bullets of a row fly parallel.
            var aside = new Vector3(Aside(i, attribute.Bullet_Forward.Value), 0, 0);
            Fire(angle, from + aside, aim + aside, 0);
        }
        for (var i = 0; i < attribute.Bullet_Backward.Value; i++)
        {
            var aside = new Vector3(Aside(i, attribute.Bullet_Backward.Value), 0, 0);
            Fire(Utils.GetAngle(from - aim), from + aside, aim + aside, 180);
        }
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            for (var i = 0; i < attribute.Bullet_Side.Value; i++)
                Fire(angle + 90 * side, from + new Vector3(0, 0, Aside(i, attribute.Bullet_Side.Value)), aim, 90 * side);
            // Divides the quarter turn so that no bullet goes straight ahead or fully sideways:
            // two bullets give 30 and 60 degrees on each side.
            var step = 90f / (attribute.Bullet_ForSide.Value + 1);
            for (var i = 1; i <= attribute.Bullet_ForSide.Value; i++)
                Fire(angle + step * i * side, from, aim, step * i * side);
        }
    }

    private void Fire(float angle, Vector3 from, Vector3 aim, float offset)
    {
        // Without a bullet this shot is dropped and the rest of the volley goes on.
        if (BulletManager.GetBullet(entity, weaponTableData.BulletID, angle, true, Vector3.Zero, 0, null) is not { } bullet) return;
        bullet.Transform.Position = from;
        bullet.SetTargetPosition(aim, offset, 0);
        bullet.target = entity.attackCtrl.Target;
    }

    private static string? SoundOf(WeaponType type) => type switch
    {
        WeaponType.Arch => "Weapon_Bow_Attack",
        WeaponType.Sword => "Weapon_Sword_Attack",
        WeaponType.Spear => "Weapon_Spear_Attack",
        WeaponType.Boomerang => "Weapon_Boomerang_Attack",
        WeaponType.MagicWand => "Weapon_Wand_Attack",
        _ => null,
    };

    /// <summary>
    /// Centres the row on its start: three bullets stand at -0.7, 0 and 0.7, two at -0.35 and 0.35.
    /// </summary>
    private static float Aside(int index, long count) => Gap * (index - (count - 1) / 2f);
}
