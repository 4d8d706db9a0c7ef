/*
 * Lists the login gifts and claims the earliest open one, singly after a confirmation or doubled
 * after a watched video. Init draws the days and starts the countdown. Both buttons go through
 * HasOpenDay before they ask anything, then through Claim, which sends the request and refreshes
 * when it is granted.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Templates;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A gift for each of the first seven days. The earliest one comes first; a video doubles it.</summary>
public sealed class SevenLoginPanel : BindableBehaviour
{
    private const int NothingYetText = 1000120;

    private readonly List<LoginRewardItem> loginRewardItems = [];
    private SceneObject loginRewardParent = null!;
    private LoginRewardItem loginRewardItem = null!;
    private LoginRewardItem loginRewardSenventhItem = null!;
    private Button getButton = null!;
    private Button doubleGetButton = null!;
    private Label loginDownTime = null!;
    private ActivityCountdown countdown = null!;

    private static IReadOnlyList<SevenLoginGameData> Days => ActivityModel.SevenLoginGameDatas;

    /// <summary>
    /// Earliest in list order, and null when no day can be claimed.
    /// </summary>
    private static SevenLoginGameData? FirstOpen => Days.FirstOrDefault(static day => day.GetAwardStatus == ReceiveAwardStatus.CanReceive);

    public void Init()
    {
        EnsureCreated();
        Refresh();
        // The first day's closing time serves for the whole event; without days the countdown gets
        // 0.
        countdown.Start(Days.Count > 0 ? Days[0].CloseTimeMs : 0);
    }

    /// <summary>The last day has a large place of its own.</summary>
    public void Refresh()
    {
        // One row fewer than there are days, as the last day uses loginRewardSenventhItem: with
        // seven days, indexes 0 to 5 go to rows and 6 to the large place.
        while (loginRewardItems.Count < Days.Count - 1)
        {
            var row = loginRewardItem.SceneObject.Clone(loginRewardParent.Transform);
            row.SetActive(true);
            loginRewardItems.Add(row.GetComponent<LoginRewardItem>()!);
        }
        for (var i = 0; i < Days.Count; i++)
            (i < Days.Count - 1 ? loginRewardItems[i] : loginRewardSenventhItem).Init(Days[i]);
        // All is true for an empty list, so both buttons are also off when there are no days. They
        // stay on while a day is still to come, which lets HasOpenDay explain the wait.
        var isAllTaken = Days.All(static day => day.GetAwardStatus == ReceiveAwardStatus.Received);
        getButton.Interactable = doubleGetButton.Interactable = !isAllTaken;
    }

    protected override void OnCreated()
    {
        countdown = new(loginDownTime);
        loginRewardItem.SceneObject.SetActive(false);
        getButton.OnClick.AddListener(() =>
        {
            if (HasOpenDay()) ConfirmUI.Ask(TextSystem.GetText(1000204), TextSystem.GetText(1150006), isConfirmed =>
            {
                if (isConfirmed) Claim(false);
            }, ConfirmUI.ButtonLayout.All, 1140402, 1051108);
        });
        doubleGetButton.OnClick.AddListener(() =>
        {
            if (HasOpenDay()) MovieModel.StartMoviePlay(isWatched =>
            {
                if (isWatched) Claim(true);
            }, source: "SevenLogin");
        });
    }

    protected override void OnUpdate() => countdown.Update();

    /// <summary>
    /// False has two forms: with a tip while some day is not yet received, and silently when all
    /// are.
    /// </summary>
    private static bool HasOpenDay()
    {
        if (FirstOpen != null) return true;
        if (Days.Any(static day => day.GetAwardStatus != ReceiveAwardStatus.Received)) TipsUIManager.ShowByTextID(NothingYetText);
        return false;
    }

    private void Claim(bool isDouble)
    {
        // Looked up again because time passes during the dialog or the video; the claim goes to
        // the day that is first by now, or nowhere if none is open.
        if (FirstOpen is not { } day) return;
        NetworkSystem.Send(new SevenLoginGiftReceiveReq { SevenLoginGiftId = day.TableData.ID, IsDouble = isDouble }, data =>
        {
            if (data.IsGranted()) Refresh();
        });
    }
}
