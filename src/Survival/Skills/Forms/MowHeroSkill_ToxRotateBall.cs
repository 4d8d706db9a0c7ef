/*
 * The balls hang on a pivot, rotatePoint, which OnUpdate turns, so they circle without moving
 * themselves. An upgrade ends the old balls and spawns new ones; UseSkill only shows the existing
 * ones again and books their hiding. OnCreated has to make the pivot before any ball is spawned,
 * as it is their parent.
 */
namespace GameFramework;

/// <summary>Balls that circle the hero for a while, or for ever once awakened.</summary>
public sealed class MowHeroSkill_ToxRotateBall : MowHeroSkill
{
    private static readonly float[] RotateRadiusList = [1.3f, 1.4f, 1.5f, 1.6f, 1.7f, 1.8f];
    private static readonly float[] RotateSpeedList = [180, 190, 200, 210, 220, 230];

    private readonly List<Bullet> bulletList = [];
    private Transform? rotatePoint;

    public override void OnUpgradeData(MowSkillItemData itemData)
    {
        base.OnUpgradeData(itemData);
        foreach (var ball in bulletList)
            ball.End();
        bulletList.Clear();
        // The order matters: UseSkill shows just the balls that UseSkillBefore has put into the
        // list.
        UseSkillBefore();
        UseSkill();
    }

    public override void UseSkillBefore()
    {
        // Also keeps the division below from failing on zero.
        if (matchSkill.SkillNum < 1) return;
        // Whole degrees: 5 balls stand 72 apart, while 7 stand 51 apart and leave a wider gap of
        // 54 at the end.
        var step = 360 / matchSkill.SkillNum;
        for (var i = 0; i < matchSkill.SkillNum; i++)
        {
            if (Bullet.Spawn(goUse, Here, Vector2.UnitY, matchSkill, rotatePoint) is not { } ball) return;
            // Set after spawning, as an offset from the pivot, whose distance is the circle's
            // radius.
            ball.Transform.LocalPosition = new(ToolsUtil.AngleToDirection(step * i) * OfLevel(RotateRadiusList), 0);
            bulletList.Add(ball);
        }
    }

    public override void UseSkill()
    {
        base.UseSkill();
        foreach (var ball in bulletList)
            ball.OnShow();
        if (isSuper) return;
        foreach (var ball in bulletList)
            ball.OnHide();
    }

    // The balls keep the layer of their template.
    protected override void OnCreated()
    {
        rotatePoint = new SceneObject("rotatePoint").Transform;
        GameTools.SetParentNormal(rotatePoint, Transform);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (goUse != null) rotatePoint?.Rotate(-Vector3.UnitZ, OfLevel(RotateSpeedList) * Clock.Delta);
    }
}
