/*
 * Shows the prize pool in slots and draws from it, paid or for a watched video. Refresh fills the
 * slots from RunesModel.AwardPool, and OnUpdate calls it when the pool's first prize is no longer
 * the one shown. Draw copies the pool before sending, turns the places in the reply into prizes
 * and hands them to Show, which runs the light over the slots or goes straight to the tips.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The rune box: a light runs along its prizes and stops on the one that was drawn.</summary>
public sealed class RunesBoxUI() : LotteryUI(Constant.RuneDrawPrice, Constant.RuneDrawDiamonds, drawText: 1110026)
{
    private const int LoopCount = 3;
    private const int HelpText = 1080619;
    private const int NoFreeDrawText = 1000431;

    private readonly List<PropsRunesItem> propsRunesItems = [];
    private SceneObject runesBoxParent = null!;
    private SceneObject boxOpenImage = null!;
    private Image boxCloseImage = null!;
    private QualityOdds odds = null!;
    private Label resetDownTime = null!;
    private Label freeGetText = null!;
    private Label dailyTimeText = null!;
    private Button freeBoxButton = null!;
    private int lastAnimationIndex = -1;
    /// <summary>
    /// Stands for the whole pool: a different first prize is taken to mean that the box has
    /// changed.
    /// </summary>
    private RunesBoxGameData? shownFirst;

    private static bool HasFreeDraw => RunesModel.FreeCountReceiveBox < RunesModel.FreeCountRunesBox;

    public override void OnCreate()
    {
        base.OnCreate();
        RedDotManager.Register(RedDotDefine.RunesBoxFreeBtn, freeBoxButton.SceneObject, false);
        freeBoxButton.OnClick.AddListener(DrawForFree);
        // Hidden slots are gathered too, because Refresh shows as many as the pool needs.
        runesBoxParent.GetComponentsInTree(propsRunesItems, includeInactive: true);
    }

    protected override void OnUpdate()
    {
        if (!Countdowns.IsDueFor(resetDownTime)) return;
        resetDownTime.SetText(Countdowns.ToMonday());
        dailyTimeText.SetText(Countdowns.ToMidnight());
        // Midnight and Monday change the box without a word from this screen.
        if (!IsDrawing && shownFirst != RunesModel.AwardPool.FirstOrDefault()) Refresh();
    }

    protected override void Refresh()
    {
        // The index can be dropped without putting the light out, as the loop below deselects the
        // slots.
        lastAnimationIndex = -1;
        OpenBox(false);
        shownFirst = RunesModel.AwardPool.FirstOrDefault();
        for (var i = 0; i < propsRunesItems.Count; i++)
        {
            var hasPrize = i < RunesModel.AwardPool.Count;
            propsRunesItems[i].SceneObject.SetActive(hasPrize);
            propsRunesItems[i].SetSelected(false);
            if (!hasPrize) continue;
            var prize = RunesModel.AwardPool[i];
            propsRunesItems[i].Data = new PropsCountData(prize.RewardData.id, prize.RewardData.count);
            propsRunesItems[i].SetNoneOutBoxQuality(prize.Quality);
        }
        odds.Show(RunesModel.AwardPool.Select(static prize => (prize.Quality, prize.TableData.Weight)));
        ShowPrices();
        freeGetText.SceneObject.SetActive(HasFreeDraw);
        dailyTimeText.SceneObject.SetActive(!HasFreeDraw);
    }

    protected override string Explain() =>
        DrawOdds.Explain(HelpText, RunesModel.AwardPool.Select(static prize => (prize.RewardData.id, prize.RewardData.count, prize.TableData.Weight)));

    protected override void DrawOnce(bool isFree) => Draw(new OpenTalentBoxReq { IsFree = isFree }, static data => [data.Message<OpenTalentBoxResp>().AwardIndex]);

    protected override void DrawSeries() => Draw(new OpenTalentBoxTenReq(), static data => data.Message<OpenTalentBoxTenResp>().AwardIndex);

    private void DrawForFree()
    {
        // Checked before the video, so that none is started while another draw still runs.
        if (IsDrawing) return;
        if (!HasFreeDraw) TipsUIManager.ShowByTextID(NoFreeDrawText);
        else MovieModel.StartMoviePlay(isWatched =>
        {
            if (isWatched) DrawOnce(isFree: true);
        }, source: "RunesBox");
    }

    private void Draw(IMessage request, Func<NetworkGameData, IEnumerable<int>> placesOf)
    {
        // By the time the reply comes the server has told how the box looks after all draws.
        var pool = RunesModel.AwardPool.ToArray();
        Draw(request, data =>
        {
            // Read into an array because the places are used twice: the first one stops the light,
            // and each one takes a prize, in the order of the reply.
            int[] places = [.. placesOf(data)];
            Show(places[0], pool.Length, [.. places.Select(Take)]);
        });

        // Takes the prize at a place, counted from 1, and puts its successor there. If a series
        // brings place 2 twice, the second hit gets the Next of the first prize. Only the copied
        // pool changes.
        GetPropsTipsData Take(int place)
        {
            var prize = pool[place - 1];
            pool[place - 1] = prize.Next;
            return GetPropsTipsData.GetOne(prize.RewardData.id, prize.RewardData.count);
        }
    }

    private void Show(int place, int slots, IReadOnlyList<GetPropsTipsData> prizes)
    {
        OpenBox(true);
        // The place counts from 1 and the slots from 0, and the one step fewer makes up for it.
        // With 8 slots and place 3, step 23 gives (3 + 23) % 8 = 2, the third slot.
        if (SkipsShow) ShowPrizes();
        else Spin(slots * LoopCount - 1, step => Select((place + step) % slots), ShowPrizes);

        void ShowPrizes()
        {
            Finish();
            TipsUIManager.ShowItemTips(prizes, false);
        }
    }

    private void Select(int slot)
    {
        if (slot == lastAnimationIndex) return;
        // Only the slot lit last is cleared, so the index must follow each move of the light.
        if (lastAnimationIndex >= 0) propsRunesItems[lastAnimationIndex].SetSelected(false);
        propsRunesItems[slot].SetSelected(true);
        lastAnimationIndex = slot;
    }

    private void OpenBox(bool isOpen)
    {
        boxOpenImage.SetActive(isOpen);
        // Only the closed picture's component is switched; its object stays active, unlike that of
        // the open one.
        boxCloseImage.Enabled = !isOpen;
    }
}
