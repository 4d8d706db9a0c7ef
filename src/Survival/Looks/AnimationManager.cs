using Zelk.Assets;
using Zelk.Graphics;

namespace GameFramework;

/// <summary>Cuts the sheets of the soldiers at the start of a run and hands out their clips.</summary>
public sealed class AnimationManager : Component
{
    private static AnimationManager? instance;

    static AnimationManager() => Statics.Register(typeof(AnimationManager), static () => instance = null);

    public static AnimationManager Instance
    {
        get
        {
            if (instance.IsAlive()) return instance;
            var host = new SceneObject(nameof(AnimationManager));
            host.Persist();
            return host.AddComponent<AnimationManager>();
        }
    }

    public Dictionary<string, AnimationData> AnimationInfoDic { get; } = [];

    /// <summary>Replaces all sheets by these; one without clips is left out.</summary>
    public void InitAnimationInfo(IEnumerable<string> names)
    {
        ClearAnimationInfo();
        foreach (var name in names)
        {
            if (AssetSystem.Load<Texture>(name) is not { } texture || AssetSystem.Load<TextAsset>(name) is not { } text)
            {
                Debug.LogError($"缺少动画图集：{name}");
                continue;
            }
            var sheet = new AnimationData(name, texture, text.Text);
            if (sheet.clipDict.Count > 0) AnimationInfoDic[name] = sheet;
        }
    }

    /// <returns>Null, with a word in the log, when the sheet doesn't have it.</returns>
    public AnimationClipData? GetClipData(string assetName, string clipName, DirectionIndex index)
    {
        if (!AnimationInfoDic.TryGetValue(assetName, out var sheet) || !sheet.clipDict.TryGetValue(clipName, out var directions))
        {
            Debug.LogError($"animationInfo.AnimationListDic 没有包含对应的动画, assetName是:{assetName}, animName动画名是：{clipName}");
            return null;
        }
        if (directions[(int)index] is { } clip) return clip;
        Debug.LogError($"animationData为null, assetName是:{assetName}, animName动画名是：{clipName}, 动画索引是：{(int)index}");
        return null;
    }

    public void ClearAnimationInfo() => AnimationInfoDic.Clear();

    protected override void OnCreated() => instance = this;
}
