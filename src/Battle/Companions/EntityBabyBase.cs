namespace GameFramework;


/// <summary>A companion that fights beside its owner.</summary>
public class EntityBabyBase : EntityAIBase
{
    public void UpdateAttributes() { }

    public void UpdateSkillIds() { }

    protected virtual void InitAttackControl() { }

    protected virtual void OnEnterRoomHandler(Room room) { }
}
