namespace GameFramework;


/// <summary>A buff or debuff that is on a unit.</summary>
public class BuffAloneBase
{
    public BuffTableData buffTableData { get; private set; } = null!;

    public EntityBase targetEntity { get; private set; } = null!;

    public EntityBase? sourceEntity { get; private set; }

    public float damageCoeff { get; private set; }

    public int BuffID => buffTableData.ID;

    public int InstanceID { get; private set; }

    public bool IsEnd => false;

    public void Init(BuffTableData tableData, EntityBase buffTarget, EntityBase? buffSource, float coeff) =>
        (buffTableData, targetEntity, sourceEntity, damageCoeff) = (tableData, buffTarget, buffSource, coeff);

    public void ResetBuffTime(bool force) { }

    public void OnUpdate(float delta) { }

    public void Remove() { }

    protected virtual void OnStart() { }

    protected virtual void OnResetBuffTime() { }

    protected virtual float OnValue(float value) => value;
}
