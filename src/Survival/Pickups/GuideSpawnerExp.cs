namespace GameFramework;

/// <summary>Lays a ring of orbs around its place, for the first lesson.</summary>
public sealed class GuideSpawnerExp : Component
{
    private const int Count = 10;
    private const int Exp = 3;
    private const float Distance = 2;

    protected override void OnCreated()
    {
        for (var i = 0; i < Count; i++)
        {
            if (MowManager.Data.ExpPool?.GetInstance() is not { } orb) return;
            orb.Transform.Position = Transform.Position + new Vector3(ToolsUtil.GetDirection(i * 360f / Count) * Distance, 0);
            orb.GetComponent<MowExp>()?.OnInit(Exp);
        }
    }
}
