namespace GameFramework;

/// <summary>
/// A skill that the hero has. A passive one only adds its attribute; the others derive from this and fire by themselves, once when they
/// are learnt and then after each cooldown.
/// </summary>
public class MowHeroSkill : Component
{
    private readonly List<(float Due, Shot Shot)> waiting = [];
    private float time;
    private float mCurrentSeconds;

    /// <summary>What it fires.</summary>
    [Authored] public SceneObject? GoNormal { get; set; }

    /// <summary>What it fires once awakened.</summary>
    [Authored] public SceneObject? GoSuper { get; set; }

    /// <summary>The row of its present level.</summary>
    public MowSkillTableData matchSkill { get; private set; } = null!;

    public bool isSuper { get; private set; }

    protected SceneObject? goUse { get; private set; }

    protected static float HeroAngle => MowPlayer.Default?.Angle ?? 0;

    protected Vector2 Here => Transform.Position.Flat();

    /// <summary>Seconds between two firings; none for what is always there.</summary>
    protected virtual float? Cooldown => matchSkill.Cooldown;

    /// <summary>One of several things that are fired one after another.</summary>
    /// <param name="Index">Counted from 0.</param>
    /// <param name="Angle">Where it goes, in degrees: 0 is up, then clockwise.</param>
    /// <param name="From">Where the hero stood when it all began.</param>
    protected readonly record struct Shot(int Index, float Angle, Vector2 From);

    public virtual void OnInit(MowSkillItemData itemData)
    {
        Take(itemData);
        OnCreate();
        ChooseForm();
        UseSkillBefore();
        UseSkill();
    }

    public virtual void OnUpgradeData(MowSkillItemData itemData)
    {
        OnUnloadAttribute();
        Take(itemData);
        ChooseForm();
    }

    public virtual void OnCreate() { }

    public virtual void UseSkillBefore() { }

    public virtual void UseSkill() => SoundSystem.PlayMowPerformSkillSound(matchSkill.ID);

    public void OnLoadAttribute() => CalculatePropertySystem.AddMowPlayerCalculateAttribute(matchSkill.AttributeList.id, matchSkill.AttributeList.value);

    public void OnUnloadAttribute() => CalculatePropertySystem.AddMowPlayerCalculateAttribute(matchSkill.AttributeList.id, -matchSkill.AttributeList.value);

    /// <summary>Fires one of a series now or later; the series goes on with the game's time.</summary>
    protected void FireAfter(float seconds, in Shot shot)
    {
        if (seconds <= 0) Fire(shot);
        else waiting.Add((time + seconds, shot));
    }

    protected virtual void Fire(in Shot shot) { }

    /// <summary>Sends a bullet on its way; it follows the hero no longer.</summary>
    protected Bullet? Spawn(SceneObject? template, Vector2 from, Vector2 direction) => Bullet.Spawn(template, from, direction, matchSkill);

    /// <summary>One value for each of the six levels.</summary>
    protected T OfLevel<T>(T[] list) => list[Math.Clamp(matchSkill.Level, 1, list.Length) - 1];

    protected override void OnCreated() => GameTools.ChangeChildLayer(SceneObject, Layer.MowSkill);

    protected override void OnUpdate()
    {
        time += Clock.Delta;
        for (var i = 0; i < waiting.Count; i++)
        {
            if (waiting[i].Due > time) continue;
            var shot = waiting[i].Shot;
            waiting.RemoveAt(i--);
            Fire(shot);
        }
        if (goUse == null || Cooldown is not { } cooldown) return;
        mCurrentSeconds += Clock.Delta;
        if (mCurrentSeconds <= cooldown) return;
        mCurrentSeconds = 0;
        if (MowPlayer.Default != null) UseSkill();
    }

    private void Take(MowSkillItemData itemData)
    {
        matchSkill = ToolsUtil.GetMowSkillFromGroupAndLevel(itemData.SkillGroupId, itemData.SkillLevel) ?? matchSkill;
        OnLoadAttribute();
    }

    private void ChooseForm()
    {
        isSuper |= matchSkill.Level == ConstManager.SuperWeaponMaxLevel;
        goUse = matchSkill.Level == ConstManager.SuperWeaponMaxLevel ? GoSuper : GoNormal;
    }
}
