/*
 * Keeps a waiting overlay open for as long as at least one request is outstanding. Plain waits are
 * tallied in one counter and command requests in a dictionary by command; both are static, so
 * callers need no instance. Show, Hide and Clear hand their edit to Change, which opens or closes
 * the screen only when the tallies turn from idle to busy or back. A Show needs its matching Hide,
 * or a Clear, or the overlay stays.
 */
using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Graphics;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>Lies over everything while answers are awaited; only a wait of more than a second shows.</summary>
public sealed class NetworkRequestingUI : BaseUI
{
    private const float Delay = 1f;

    private static readonly Dictionary<GameProtocolNumber, int> cmdRequestCountDict = [];
    private static int showCount;

    private CanvasGroup content = null!;
    private Image weaponImage = null!;
    private Sequence? sequence;

    /// <summary>One picture for each weapon type.</summary>
    [Authored] public List<Sprite> weaponSprites = [];

    static NetworkRequestingUI() => Statics.Register(typeof(NetworkRequestingUI), () =>
    {
        cmdRequestCountDict.Clear();
        showCount = 0;
    });

    /// <summary>A web request, or the way into the game server, has begun.</summary>
    public static void Show() => Change(static () => showCount++);

    /// <summary>
    /// Stops at zero, so a Hide that comes after Clear can't leave -1, which would count as busy
    /// and swallow the next Show.
    /// </summary>
    public static void Hide() => Change(static () => showCount = Math.Max(0, showCount - 1));

    public static void Show(GameProtocolNumber cmd) => Change(() => cmdRequestCountDict[cmd] = cmdRequestCountDict.GetValueOrDefault(cmd) + 1);

    /// <summary>
    /// The last Hide removes the entry instead of storing 0, because IsIdle counts entries, not
    /// their values: 2 becomes 1, 1 becomes no entry.
    /// </summary>
    public static void Hide(GameProtocolNumber cmd) => Change(() =>
    {
        if (!cmdRequestCountDict.TryGetValue(cmd, out var count)) Debug.LogError("未曾发出过请求：" + cmd);
        else if (count > 1) cmdRequestCountDict[cmd] = count - 1;
        else cmdRequestCountDict.Remove(cmd);
    });

    /// <summary>Nobody will answer any more.</summary>
    public static void Clear() => Change(static () =>
    {
        cmdRequestCountDict.Clear();
        showCount = 0;
    });

    public override void OnShow()
    {
        // The saved index is read as counting from 1; 0 or one past the list finds nothing and
        // keeps the present picture.
        weaponImage.Sprite = weaponSprites.ElementAtOrDefault(LocalSaveSystem.LoadUserWeaponIndex() - 1) ?? weaponImage.Sprite;
        content.Alpha = 0;
        sequence = Tweening.Sequence();
        // The screen is open from the start but transparent, and a quick answer kills the sequence
        // in OnHide before anything is seen.
        sequence.Wait(Delay).Append(Tweening.To(() => content.Alpha, value => content.Alpha = value, 1, 0.2f)).Unscaled().For(this);
    }

    public override void OnHide() => sequence?.Kill();

    private static void Change(Action count)
    {
        var wasIdle = IsIdle;
        count();
        if (wasIdle && !IsIdle) UISystem.Show<NetworkRequestingUI>();
        else if (!wasIdle && IsIdle) UISystem.Hide<NetworkRequestingUI>();
    }

    private static bool IsIdle => showCount == 0 && cmdRequestCountDict.Count == 0;
}
