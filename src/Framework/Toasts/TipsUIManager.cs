using Zelk.Graphics;

namespace GameFramework;

/// <summary>Short feedback on top of everything: toasts, and the items the player just got.</summary>
public static class TipsUIManager
{
    private const int UnknownCode = 1001;
    private const int NoAnswerText = 1901000;

    private static BehaviourPool<TipsUICtrl>? pool;
    private static TipsUICtrl? rolling;
    private static long rollingSince;

    static TipsUIManager() => Statics.Register(typeof(TipsUIManager), static () => (pool, rolling) = (null, null), static () =>
    {
        UISystem.Event_UIShow += StayBehind;
        UISystem.Event_UIHide += StayBehind;
    });

    public static void Show(string text) => TakeToast()?.Init(text, Color.White);

    public static void ShowByTextID(int textID) => Show(TextSystem.GetText(textID));

    public static void ShowTipsByTextID(int textID) => ShowByTextID(textID);

    /// <summary>Says what a server's result code means.</summary>
    public static void ShowTipsByCodeID(int code)
    {
        // A broken line has a screen of its own.
        if (code == NetworkSystem.NotAnswered && !NetworkSystem.IsOpen) return;
        if (code == NetworkSystem.NotAnswered) ShowByTextID(NoAnswerText);
        else if (RowOf(code) is { } row) ShowByTextID(row.TextID);
    }

    /// <returns>Why the server has refused something.</returns>
    public static string GetTextOfCode(int code) => RowOf(code) is { } row ? TextSystem.GetText(row.TextID) : $"{code}";

    private static Marked_Words? RowOf(int code) => TableDataSystem.GetSingleMarked_Words(code) ?? TableDataSystem.GetSingleMarked_Words(UnknownCode);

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
        (rolling, rollingSince) = (TakeToast(), Clock.Frame);
        rolling?.RollNumber(icon, format, current, delta);
    }

    public static void Recycle(TipsUICtrl toast)
    {
        if (toast == rolling) rolling = null;
        toast.Stop();
        pool?.RecycleInstance(toast);
    }

    // A number belongs to the screen on which it changed, unless that was the popup which is just closing.
    private static void StayBehind(BaseUI panel)
    {
        if (rolling != null && rollingSince != Clock.Frame && !panel.IsBar && !UISystem.IsNews(panel)) Recycle(rolling);
    }

    private static TipsUICtrl? TakeToast()
    {
        if (pool == null && AssetSystem.Load<TipsUICtrl>("TipsUI") is { } template)
            pool = new(template, GameNode.PoolRoot, GameNode.TipsDynamicUIContainer);
        return pool?.GetInstance();
    }
}
