using Zelk.Physics;

namespace GameFramework;

/// <summary>A spot of a trail: weakens the enemies who stand on it.</summary>
public sealed class SkillMovingPathDropItem : PauseObject, IContactListener
{
    private const string Danger = "Danger";

    private static readonly string[] elements = Enum.GetNames<Element>();

    private readonly Trespassers trespassers = new();
    private SkillAloneBase skillAlone = null!;
    private float lifeTime;
    private float startTime;

    private EntityBase entity { get; set; } = null!;

    /// <summary>Its time is over.</summary>
    public event Action<SkillMovingPathDropItem>? OnDropItemDeInit;

    public void Init(EntityBase entity, SkillAloneBase alone)
    {
        (this.entity, skillAlone, startTime) = (entity, alone, Updater.AliveTime);
        lifeTime = alone.SkillAloneTableData.Args.Float(1);
        trespassers.Begin(entity);
        ShowElement();
    }

    public void DeInit() => GameLogic.RecycleInstance(SceneObject);

    public override void UpdateProcess()
    {
        trespassers.Weaken(skillAlone.SkillAloneTableData.DeBuffs);
        if (Updater.AliveTime - startTime <= lifeTime) return;
        DeInit();
        OnDropItemDeInit.Raise(this);
    }

    void IContactListener.OnContactBegan(Contact contact) => trespassers.Enter(contact);

    void IContactListener.OnContactEnded(Contact contact) => trespassers.Leave(contact);

    // The template has a look for each element, named after it, and "None" for all else; the hero is warned of what hurts it.
    private void ShowElement()
    {
        var element = skillAlone.SkillAloneTableData.DeBuffs is [var first, ..] ? TableDataSystem.GetSingleBuffTableData(first)?.Element ?? Element.None : Element.None;
        foreach (var look in Transform.Children)
            look.SceneObject.SetActive(look.SceneObject.Name == Danger ? !GameLogic.IsSameTeam(entity, BattleManager.HeroEntity) : look.SceneObject.Name == elements[(int)element]);
    }
}
