using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>
/// Lists what the player just got. Lists that come at once are shown as one; later ones wait until this one was seen. When it is closed
/// with all other panels, they wait for the next occasion.
/// </summary>
public sealed class GetItemTipsUI : BaseUI
{
    private const float MergeSeconds = 0.2f;

    // Who taps a button twice still sees what it brought.
    private const float LeastSeconds = 0.4f;

    private const int CloseAfter = 3;
    private const int TapToGoOn = 1920021;
    private const int GainTitle = 1000205;
    private const int HeroTitle = 1906014;

    // Four rows, and enough of the fifth to see that there is more.
    private const float HighestList = 850;

    private static readonly Queue<Gain> showTipsQueue = new(10);

    private Label title = null!;
    private SceneObject heroPlace = null!;
    private Image heroImage = null!;
    private Label heroName = null!;
    private Image window = null!;
    private RectTransform trans_ItemParent = null!;
    private Button closeButton = null!;
    private Label textLeft = null!;
    private GetPropsTipsItem copyItem = null!;
    private BehaviourPool<GetPropsTipsItem> pool = null!;
    private Tween? countdown;
    private int leftTime;
    private bool isShowProps;
    private bool canGrow;
    private bool closesItself;
    private bool wasSeen;
    private float showTime;

    /// <summary>A list that waits, or a hero who came alone.</summary>
    private sealed record Gain(List<GetPropsTipsData> Items, float Time, bool AutoClose, HeroGameData? Hero = null);

    static GetItemTipsUI() => Statics.Register(typeof(GetItemTipsUI), showTipsQueue.Clear, isOfAccount: true);

    /// <summary>No list waits any more: now other good news may follow.</summary>
    public static event Action? Event_AllSeen;

    public override void OnCreate()
    {
        closeButton.OnClick.AddListener(GoOn);
        // A finger may also scroll it.
        window.GetComponent<Button>()!.OnClick.AddListener(GoOn);
        copyItem.SceneObject.SetActive(false);
        pool = new(copyItem, GameNode.PoolRoot, trans_ItemParent);
    }

    /// <param name="itemList">What was gained; it is copied.</param>
    /// <param name="autoClose">Whether it closes by itself.</param>
    public void UpdateUI(IReadOnlyList<GetPropsTipsData> itemList, bool autoClose)
    {
        if (itemList.Count == 0) return;
        var now = Clock.UnscaledTime;
        if (showTipsQueue.TryPeek(out var next))
        {
            if (next.Hero == null && next.AutoClose == autoClose && now - next.Time < MergeSeconds)
            {
                next.Items.AddRange(itemList);
                return;
            }
        }
        else if (canGrow && now - showTime < MergeSeconds)
        {
            ShowList(itemList);
            return;
        }
        showTipsQueue.Enqueue(new([.. itemList], now, autoClose));
        ShowProps();
    }

    /// <summary>Shows who has joined the player, once the lists before were seen.</summary>
    public void Welcome(HeroGameData hero)
    {
        showTipsQueue.Enqueue(new([], Clock.UnscaledTime, false, hero));
        ShowProps();
    }

    public void ShowProps()
    {
        if (isShowProps || !showTipsQueue.TryDequeue(out var next)) return;
        isShowProps = true;
        canGrow = next.Hero == null;
        showTime = Clock.UnscaledTime;
        // What waits for the player was drawn.
        SoundSystem.PlayOneShot(next.Hero != null ? "Jingle_Reward" : next.AutoClose ? "UI_Reward" : "UI_BoxOpen");
        trans_ItemParent.AnchoredPosition = Vector2.Zero;
        TextSystem.SetText(title, next.Hero == null ? GainTitle : HeroTitle);
        ShowHero(next.Hero);
        // While the fight stands still no second would pass.
        closesItself = next.AutoClose && Clock.TimeScale > 0;
        if (!closesItself) TextSystem.SetText(textLeft, TapToGoOn);
        ShowList(next.Items);
    }

    public void OnCloseButtonClick()
    {
        wasSeen = true;
        Close();
    }

    public override void OnHide()
    {
        isShowProps = canGrow = false;
        pool.RecycleAllInstance();
        countdown?.Kill();
        if (!wasSeen) return;
        wasSeen = false;
        // Panels are not shown while another one is being closed.
        ShowNext().Forget();
    }

    private void GoOn()
    {
        if (Clock.UnscaledTime - showTime >= LeastSeconds) OnCloseButtonClick();
    }

    private async Task ShowNext()
    {
        await Wait.NextFrame();
        if (isShowProps) return;
        if (showTipsQueue.Count == 0)
        {
            Event_AllSeen.Raise();
            return;
        }
        UISystem.Show<GetItemTipsUI>();
        ShowProps();
    }

    private void ShowList(IReadOnlyList<GetPropsTipsData> items)
    {
        foreach (var item in items)
            ShowOneProp(item);
        window.Rect.Height = Math.Min(trans_ItemParent.Height, HighestList);
        countdown?.Kill();
        if (closesItself && trans_ItemParent.Height > HighestList)
        {
            // Who has to scroll needs time.
            closesItself = false;
            TextSystem.SetText(textLeft, TapToGoOn);
        }
        if (!closesItself) return;
        leftTime = CloseAfter;
        RepeatTime();
    }

    private void ShowHero(HeroGameData? hero)
    {
        heroPlace.SetActive(hero != null);
        window.SceneObject.SetActive(hero == null);
        if (hero == null) return;
        heroImage.Sprite = SpriteAtlasSystem.GetCharacterIllustration(hero.ID);
        heroName.Text = hero.Name;
    }

    private void ShowOneProp(GetPropsTipsData item)
    {
        var row = pool.GetInstance();
        row.Transform.LocalScale = copyItem.Transform.LocalScale;
        row.Init(item);
    }

    // The pause holds it: it runs on game time.
    private void RepeatTime()
    {
        if (leftTime == 0)
        {
            OnCloseButtonClick();
            return;
        }
        TextSystem.SetText(textLeft, TextSystem.GetText(1000201) + leftTime);
        leftTime--;
        countdown = Tweening.After(1, RepeatTime);
    }
}
