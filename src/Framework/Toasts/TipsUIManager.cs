using Zelk.Graphics;

namespace GameFramework;

/// <summary>Short feedback on top of everything: toasts, and the items the player just got.</summary>
public static class TipsUIManager
{
    private const int UnknownCode = 1001;
    private const int NoAnswerText = 1901000;

    private static BehaviourPool<TipsUICtrl>? pool;

    static TipsUIManager() => Statics.Register(typeof(TipsUIManager), static () => pool = null);

    public static void Show(string text) => TakeToast()?.Init(text, Color.White);

    public static void ShowByTextID(int textID) => Show(TextSystem.GetText(textID));

    public static void ShowTipsByTextID(int textID) => ShowByTextID(textID);

    /// <summary>Says what a server's result code means.</summary>
    public static void ShowTipsByCodeID(int code)
    {
        if (code == NetworkSystem.NotAnswered)
        {
            // A broken line has a screen of its own.
            if (NetworkSystem.IsOpen) ShowByTextID(NoAnswerText);
            return;
        }
        var row = TableDataSystem.GetSingleMarked_Words(code) ?? TableDataSystem.GetSingleMarked_Words(UnknownCode);
        if (row != null) ShowByTextID(row.TextID);
    }

    public static void ShowTipsByCodeType(int code) => ShowTipsByCodeID(code);

    public static void ShowModuleUnlockByLevelTips(int level) => Show(TextSystem.Format(1000409, level));

    public static void ShowModuleUnlockByChapterTips(int chapterID)
    {
        if (TableDataSystem.GetSingleMainStageChapterTableData(chapterID) is { } row)
            Show(TextSystem.Format(1000430, $"{row.StageID}-{row.SubStageID}"));
    }

    /// <summary>Shows a change of a number alone; other toasts make way.</summary>
    public static void RollNumber(string? format, long current, long delta) => RollNumber(null, format, current, delta);

    public static void RollNumber(Sprite? icon, string? format, long current, long delta)
    {
        if (pool != null)
            foreach (var toast in pool.AllOutPoolInstance.ToArray())
                Recycle(toast);
        TakeToast()?.RollNumber(icon, format, current, delta);
    }

    public static void Recycle(TipsUICtrl toast)
    {
        toast.Stop();
        pool?.RecycleInstance(toast);
    }

    private static TipsUICtrl? TakeToast()
    {
        if (pool == null && AssetSystem.Load<TipsUICtrl>("TipsUI") is { } template)
            pool = new(template, GameNode.PoolRoot, GameNode.TipsDynamicUIContainer);
        return pool?.GetInstance();
    }
}
