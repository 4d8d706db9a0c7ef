using Zelk.Physics;

namespace GameFramework;

/// <summary>A spot of a trail: weakens the enemies who stand on it.</summary>
public sealed class SkillMovingPathDropItem : PauseObject, IContactListener
{
    private const string Danger = "Danger";

    private static readonly string[] elements = Enum.GetNames<Element>();

    // Whoever falls here never leaves.
    private readonly List<EntityData> targetList = [];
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
        targetList.Clear();
        ShowElement();
    }

    public void DeInit()
    {
        targetList.Clear();
        GameLogic.RecycleInstance(SceneObject);
    }

    public override void UpdateProcess()
    {
        for (var i = targetList.Count - 1; i >= 0; i--)
        {
            var target = targetList[i];
            if (!target.IsCurrent || target.entity.IsGone) targetList.RemoveAt(i);
            else foreach (var id in skillAlone.SkillAloneTableData.DeBuffs) target.entity.AddBuff(id, entity, 1);
        }
        if (Updater.AliveTime - startTime <= lifeTime) return;
        DeInit();
        OnDropItemDeInit.Raise(this);
    }

    void IContactListener.OnContactBegan(Contact contact)
    {
        if (UnitOf(contact) is { } unit && !GameLogic.IsSameTeam(entity, unit)) targetList.Add(unit.entityData);
    }

    void IContactListener.OnContactEnded(Contact contact)
    {
        if (UnitOf(contact) is { } unit) targetList.Remove(unit.entityData);
    }

    private static EntityBase? UnitOf(Contact contact) => Layer.IsUnit(contact.Other.SceneObject) ? contact.Other.SceneObject.GetComponent<EntityBase>() : null;

    // The template has a look for each element, named after it, and "None" for all else; the hero is warned of what hurts it.
    private void ShowElement()
    {
        var element = skillAlone.SkillAloneTableData.DeBuffs is [var first, ..] ? TableDataSystem.GetSingleBuffTableData(first)?.Element ?? Element.None : Element.None;
        foreach (var look in Transform.Children)
            look.SceneObject.SetActive(look.SceneObject.Name == Danger ? !GameLogic.IsSameTeam(entity, BattleManager.HeroEntity) : look.SceneObject.Name == elements[(int)element]);
    }
}
