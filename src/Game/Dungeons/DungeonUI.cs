/*
 * Lists the daily dungeons and starts a battle or a sweep for the chosen one. A tap on an unlocked
 * row opens the detail view, whose enter and sweep events come back here with the dungeon and the
 * difficulty. Entering may first play a movie, then settles an unpaid battle, asks the server, and
 * only then closes the page and enters. These steps share isAsking, which turns away further
 * requests until the chain ends or fails. The list follows DungeonModel's update event only
 * between OnShow and OnHide.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The daily dungeons: enters one, or sweeps what was won before.</summary>
public sealed class DungeonUI : BaseUI
{
    private const int TitleText = 1080616;
    private const int ExplanationText = 1290016;
    private const int RefreshText = 1290009;
    private const int NotOpenText = 1120826;
    private const int NotWonText = 1290017;
    private const int NoSweepsText = 1051920;

    private Button tipButton = null!;
    private Label ticketTime = null!;
    private Button backButton = null!;
    private ListView listView = null!;
    private DungeonDetailUI detailUI = null!;
    /// <summary>
    /// The timer that runs to the day's end. ShowTime reads the time left from it, so it has to be
    /// started first.
    /// </summary>
    private int timerId;
    /// <summary>
    /// Changed only through SetAsking, so that the flag and the buttons of the detail view agree.
    /// </summary>
    private bool isAsking;

    public override void OnCreate()
    {
        backButton.OnClick.AddListener(Close);
        tipButton.OnClick.AddListener(static () => UISystem.Show<FunctionTipsUI>()?.Refresh(TitleText, ExplanationText));
        // The click handler is added when a row is created. Added at each refresh, it would pile
        // up and one tap would count several times.
        listView.Event_OnCreateScrollViewItem += row => row.GetComponent<DungeonUIItem>()!.ItemClickEvent += OnItemClick;
        listView.Event_OnRefreshScrollViewItem += static (row, index) => row.GetComponent<DungeonUIItem>()!.Show(DungeonModel.DungeonItems[index]);
        detailUI.EnterClickEvent += OnEnterClick;
        detailUI.SweepClickEvent += OnSweepClick;
    }

    public override void OnShow()
    {
        TopBars.Hide();
        // OnHide leaves the flag as it is, so a request cut short by an earlier visit must not
        // keep the buttons locked now.
        SetAsking(false);
        detailUI.Hide();
        StartTimer();
        ShowTime();
        RefreshList();
        // Removing first keeps a single subscription even if OnShow runs twice without OnHide
        // between. Removing an absent handler does nothing.
        DungeonModel.UpdateDungeonItemEvent -= RefreshList;
        DungeonModel.UpdateDungeonItemEvent += RefreshList;
    }

    public override void OnHide()
    {
        TopBars.Revert();
        detailUI.Hide();
        listView.Refresh(0);
        // Without this the timer would go on starting itself anew at each day's end while the page
        // is hidden.
        TimerSystem.Close(timerId);
        DungeonModel.UpdateDungeonItemEvent -= RefreshList;
    }

    protected override void OnUpdate()
    {
        if (Countdowns.IsDue) ShowTime();
    }

    private void RefreshList() => listView.Refresh(DungeonModel.DungeonItems.Count, true);

    private void ShowTime() => ticketTime.Text = TextSystem.Format(RefreshText, GameDataUtil.GetDownTimeString(timerId, false));

    /// <summary>
    /// The callback calls this method again when the day is over, so the countdown goes on towards
    /// the next day's end under a new timerId.
    /// </summary>
    private void StartTimer()
    {
        TimerSystem.Close(timerId);
        timerId = TimerSystem.StartTimerWithTimestamp(TimerSystem.EndOfDayTimestampMillsecond, _ => StartTimer());
    }

    private void OnItemClick(DungeonUIItem item)
    {
        if (item.Data is not { DefaultTable: { } row } data) return;
        if (data.Unlock) ShowDetails(data);
        else if (row.UnlcokID == (int)ConditionType.PassNormalChapter1021) TipsUIManager.ShowModuleUnlockByChapterTips(row.UnlockNum.id);
        else TipsUIManager.ShowByTextID(NotOpenText);
    }

    private void ShowDetails(DungeonModel.ItemData data)
    {
        if (CanPay(data)) detailUI.Show(data);
    }

    private void OnEnterClick(DungeonModel.ItemData data, int difficulty)
    {
        if (isAsking || !CanPay(data)) return;
        // The movie is played only when no free entry is left but one for a movie is. With 0 free
        // and 2 movies left it plays; with 0 and 0 the battle starts at once.
        if (data.LeftFreeCount > 0 || data.LeftAdCount <= 0)
        {
            Start(data, difficulty);
            return;
        }
        SetAsking(true);
        MovieModel.StartMoviePlay(succeed =>
        {
            SetAsking(false);
            // The page may have been closed while the movie ran. Then even a full view starts
            // nothing.
            if (succeed && UISystem.IsOpen<DungeonUI>()) Start(data, difficulty);
        }, () => SetAsking(false), source: "Dungeon");
    }

    /// <summary>
    /// Its callers have checked isAsking and the price. The lock taken here is held across the
    /// settling and the battle request, and a failed settling gives it back.
    /// </summary>
    private void Start(DungeonModel.ItemData data, int difficulty)
    {
        if (data.GetTable(difficulty) is not { } row) return;
        SetAsking(true);
        UnpaidBattle.Settle(isSettled =>
        {
            if (isSettled) AskForBattle(row.ID);
            else SetAsking(false);
        });
    }

    private void AskForBattle(int dungeon) => NetworkSystem.Send(new DungeonsBattleStartReq { DungeonsId = dungeon }, reply =>
    {
        // Unlocked before the reply is judged, so that a refusal leaves the page usable.
        SetAsking(false);
        if (!reply.IsGranted()) return;
        Close();
        DungeonBattleModel.ClearUncompleteBattleData();
        DungeonEntry.Enter(dungeon);
    });

    private void OnSweepClick(DungeonModel.ItemData data, int difficulty)
    {
        if (isAsking) return;
        // With MaxDifficulty 3, difficulty 3 can be swept and 4 only brings the tip.
        if (difficulty > data.MaxDifficulty)
        {
            TipsUIManager.ShowByTextID(NotWonText);
            return;
        }
        if (data.LeftSweepCount < 1)
        {
            TipsUIManager.ShowByTextID(NoSweepsText);
            return;
        }
        if (data.GetTable(difficulty) is not { } row) return;
        SetAsking(true);
        detailUI.Hide();
        // What it brings and the new counts are pushed.
        NetworkSystem.Send(new DungeonsBattleSweepReq { DungeonsId = row.ID }, reply =>
        {
            SetAsking(false);
            reply.IsGranted();
        });
    }

    private void SetAsking(bool asking)
    {
        isAsking = asking;
        detailUI.SetInteractable(!asking);
    }

    /// <summary>
    /// Also shows the tip when it says no, so call it only in answer to something the player did.
    /// </summary>
    private static bool CanPay(DungeonModel.ItemData data)
    {
        if (DungeonEntryMarks.CanPay(data)) return true;
        TipsUIManager.ShowPropsNotEnoughTips(data.DefaultTable?.Tickets.id ?? 0);
        return false;
    }
}
