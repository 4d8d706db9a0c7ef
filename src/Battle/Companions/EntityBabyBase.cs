namespace GameFramework;

/// <summary>A companion that fights beside its owner. What its owner hands down is on top of its own strength.</summary>
public class EntityBabyBase : EntityAIBase
{
    private const float MostAngle = 80;

    // How many of the skills that its owner hands down it has.
    private int learnt;

    protected override bool HasCollider => parent?.entityData.GetBabyResistBullet() == true;

    public override void UpdateProcess(float delta)
    {
        base.UpdateProcess(delta);
        if (!ShouldDie()) attackCtrl.UpdateProgress();
    }

    public override void UpdateFixed()
    {
        if (!ShouldDie()) moveCtrl.UpdateProgress();
    }

    public override bool SetHitted(HittedData data) => false;

    /// <summary>Takes over what the owner hands down now, in the place of what it did before.</summary>
    public void UpdateAttributes()
    {
        RemoveAlreadyAddAttributes();
        if (parent == null) return;
        foreach (var text in parent.entityData.mBabyAttributes)
        {
            entityData.mSelfAttributes.Add(text);
            entityData.ApplyAttributes(text, false);
        }
    }

    public void RemoveAlreadyAddAttributes()
    {
        foreach (var text in entityData.mSelfAttributes)
        {
            var applied = TableDataSystem.ParseAttributeData(text);
            entityData.ApplyAttributes(applied.name, -applied.Value, true);
        }
        entityData.mSelfAttributes.Clear();
    }

    /// <summary>Learns what its owner has handed down since it last looked.</summary>
    public void UpdateSkillIds()
    {
        for (; learnt < parent?.entityData.mBabySkillIds.Count; learnt++)
            AddCombatSkill(parent.entityData.mBabySkillIds[learnt], 0);
    }

    protected override void OnInit()
    {
        base.OnInit();
        moveCtrl = new MoveController();
        InitAttackControl();
        moveCtrl.Init(this);
        attackCtrl.Init(this);
        EntityManager.AddPet(this);
        UpdateAttributes();
        BattleManager.Event_OnEnterRoom += OnEnterRoomHandler;
    }

    protected override void OnInitAfter()
    {
        SetHPVisible(false);
        learnt = 0;
        UpdateSkillIds();
        SoundSystem.PlayOneShot("Skill_Summon");
    }

    protected override void OnDeInitLogic() => BattleManager.Event_OnEnterRoom -= OnEnterRoomHandler;

    protected virtual void InitAttackControl() => attackCtrl = new AttackController();

    /// <summary>Comes in beside its owner.</summary>
    protected virtual void OnEnterRoomHandler(Room room)
    {
        if (parent == null) return;
        var (angle, distance) = (GameLogic.Random(-MostAngle, MostAngle), GameLogic.Random(0f, 1f));
        SetPosition(parent.Position + new Vector3(MathExtend.Sin(angle), 0, MathExtend.Cos(angle)) * distance);
    }
}
