namespace GameFramework;

/// <summary>Looks once a second whether a free draw has become ready.</summary>
public sealed class RedDotInvokeRepeating : SingletonBehaviour<RedDotInvokeRepeating>
{
    private float untilNext;

    protected override void Init() => SceneObject.Persist();

    /// <summary>Looks at once, and then every second.</summary>
    public void CheckRedDots() => untilNext = 0;

    protected override void OnUpdate()
    {
        untilNext -= Clock.Delta;
        if (untilNext > 0) return;
        untilNext = 1;
        foreach (var box in UserInfoModel.EquipBoxGameDatas)
            box.Value.RefreshRedDot();
    }
}
