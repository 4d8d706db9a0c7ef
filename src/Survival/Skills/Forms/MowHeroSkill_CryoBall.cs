/*
 * The skill owns a set of orbs, rebuilt with each upgrade, and moves them to the hero's back
 * anchors every frame. UseSkill books SkillNum shots per orb, and Fire spawns each as a snowball
 * of the normal or super kind. The orbs are matched to the anchors by index.
 */
using Zelk.Templates;

namespace GameFramework;

/// <summary>Orbs of ice that ride on the hero's back and throw snowballs.</summary>
public sealed class MowHeroSkill_CryoBall : MowHeroSkill
{
    private const float RandomAngle = 20;
    private const float IntervalTime = 0.03f;

    private static readonly int[] CryoBallNumber = [1, 1, 2, 2, 2, 2];

    private readonly List<SceneObject> cryoBallList = [];
    private readonly List<Transform?> modelBackTransList = [];

    [Authored] public SceneObject? GoBulletNormal { get; set; }

    [Authored] public SceneObject? GoBulletSuper { get; set; }

    private SceneObject? GoBullet => isSuper ? GoBulletSuper : GoBulletNormal;

    public override void OnCreate()
    {
        // An anchor that is null is added too, so the indexes stay aligned; Ride skips it.
        if (MowPlayer.Default is { } hero) modelBackTransList.AddRange([hero.ModelBackTrans1, hero.ModelBackTrans2]);
    }

    public override void OnUpgradeData(MowSkillItemData itemData)
    {
        base.OnUpgradeData(itemData);
        UseSkillBefore();
    }

    public override void UseSkillBefore()
    {
        // Without this, the orbs of the level before would stay beside the new ones.
        foreach (var orb in cryoBallList)
            orb.Destroy();
        cryoBallList.Clear();
        if (goUse == null) return;
        for (var i = 0; i < OfLevel(CryoBallNumber); i++)
            cryoBallList.Add(goUse.Clone(Transform));
        Ride();
    }

    public override void UseSkill()
    {
        base.UseSkill();
        // The starting point is fixed here, but Fire reads the hero's angle only when the shot
        // goes off. The 0 passed as angle is never used.
        foreach (var orb in cryoBallList)
            for (var i = 0; i < matchSkill.SkillNum; i++)
                FireAfter(IntervalTime * i, new(i, 0, orb.Transform.Position.Flat()));
    }

    protected override void Fire(in Shot shot) =>
        Spawn(GoBullet, shot.From, ToolsUtil.GetDirection(HeroAngle + Chance.Range(-RandomAngle / 2, RandomAngle / 2)));

    protected override void OnUpdate()
    {
        // Done first, so that whatever the base update does finds the orbs at this frame's place.
        Ride();
        base.OnUpdate();
    }

    private void Ride()
    {
        for (var i = 0; i < cryoBallList.Count && i < modelBackTransList.Count; i++)
            if (modelBackTransList[i] is { } back)
                (cryoBallList[i].Transform.Position, cryoBallList[i].Transform.Rotation) = (back.Position, back.Rotation);
    }
}
