/*
 * Sends a draw to the server and plays its result. Draw turns the places in the reply into prizes
 * of the round that was current at sending, and Show either lists them at once or lets the lamps
 * run and then calls FlyTo. FlyTo starts from the lamp that Light lit last, so a run must come
 * before a flight. ResetSpin brings lamps and lights back to rest.
 */
using Com.Zelk.Protocol;
using Zelk.Templates;
using Zelk.Texts;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>A draw: lamps run round and stop on the prize's quality, then a light flies to each prize in the list.</summary>
public sealed partial class MagicRingBoxUI
{
    private const int LoopCount = 4;
    private const float FlightSeconds = 0.5f;
    private const int LowestQuality = 3;
    private const int FreeDrawTitle = 1120839;
    private const int FreeDrawText = 1120840;

    private readonly List<SceneObject> effects = [];
    private ToggleButton quality1 = null!;
    private ToggleButton quality2 = null!;
    private ToggleButton quality3 = null!;
    private ToggleButton quality4 = null!;
    private SceneObject effectParent = null!;
    private ToggleButton[] flashItems = [];
    /// <summary>
    /// Index of the lit lamp, or -1 while none is lit.
    /// </summary>
    private int lastAnimationIndex = -1;
    private Sequence? flights;

    private void CreateSpin()
    {
        // The index rises with the prize's quality while the field numbers fall: quality 3 lights
        // quality4, and quality 6 lights quality1.
        flashItems = [quality4, quality3, quality2, quality1];
        effectParent.SetActive(false);
    }

    private void DrawForFree()
    {
        if (MagicRingModel.useFreeCount >= MagicRingModel.MaxBoxFreeCountCount || KillsLeft < MagicRingModel.killNumberIntervalCount)
            SmallTips.SetInfoByText(TextSystem.GetText(FreeDrawTitle), TextSystem.Format(FreeDrawText, MagicRingModel.MaxBoxFreeCountCount), (RectTransform)freeBoxBtn.Transform);
        else
            DrawOnce(isFree: true);
    }

    protected override void DrawOnce(bool isFree) => Draw(new RingDrawAwardReq { IsFree = isFree }, static data => [data.Message<RingDrawAwardResp>().Position]);

    protected override void DrawSeries() => Draw(new RingDrawAwardTenReq(), static data => data.Message<RingDrawAwardTenResp>().Position);

    private void Draw(Google.Protobuf.IMessage request, Func<NetworkGameData, IEnumerable<int>> placesOf)
    {
        // The draw may end the round, and the push that says so comes first.
        var round = Box.CurRound;
        // Places count from 1, so the row of place p must stand at index p - 1. FlyTo leans on the
        // same order.
        var rows = MagicRingBoxGameData.GetTableDataByRound(round);
        Draw(request, data => Show(round, [.. placesOf(data).Select(place => rows[place - 1])]));
    }

    private void Show(int round, RingBoxTableData[] prizes)
    {
        ShowFreeDraws();
        // The first prize alone chooses the lamp, so the list can't be empty. Quality 5 gives lamp
        // 2; qualities below 3 or above 6 go to the nearest end.
        var lamp = Math.Clamp(prizes[0].Quality - LowestQuality, 0, flashItems.Length - 1);
        if (!SkipsShow)
        {
            // The 16 steps are four whole rounds, and (lamp + 16) % 4 is lamp again.
            Spin(flashItems.Length * LoopCount, step => Light((lamp + step) % flashItems.Length), () => FlyTo(round, prizes));
            return;
        }
        ShowPrizes(prizes);
        Finish();
    }

    private void ShowOdds()
    {
        var odds = DrawOdds.ByQuality(Left.Select(static prize => (prize.Quality, prize.Weight)));
        for (var i = 0; i < flashItems.Length; i++)
            TransformUtil.RecursiveFindChild(flashItems[i].Transform, "chance")!.GetComponent<Label>()!.Text = odds.GetValueOrDefault(LowestQuality + i, "0%");
    }

    private void Light(int lamp)
    {
        if (lamp == lastAnimationIndex) return;
        if (lastAnimationIndex >= 0) flashItems[lastAnimationIndex].SetIsOnWithoutNotify(false);
        flashItems[lamp].SetIsOnWithoutNotify(true);
        lastAnimationIndex = lamp;
    }

    private void FlyTo(int round, RingBoxTableData[] prizes)
    {
        // The player may have opened another round's tab during the run, and the list must hold
        // the drawn round before its rows are looked up.
        if (curRound != round) roundItems[round - 1].IsOn = true;
        flights = Tweening.Sequence();
        for (var i = 0; i < prizes.Length; i++)
        {
            var index = prizes[i].Position - 1;
            // Lights are cloned only when the list is too short for this draw, and are reused
            // after that.
            if (i == effects.Count) effects.Add(effectParent.Clone(effectParent.Transform.Parent!));
            var effect = effects[i];
            effect.SetActive(true);
            effect.Transform.Position = flashItems[lastAnimationIndex].Transform.Position;
            if (RowOf(index) == null) flights.Append(() => rewardBoxList.MoveToTargetPositionAnimated(index, true));
            // The flight is built when its turn comes, so it aims at where the row stands after
            // the scroll. With no row it aims at the list itself.
            flights.Append(() => Tweening.To(() => effect.Transform.Position, place => effect.Transform.Position = place,
                RowOf(index)?.Transform.Position ?? rewardBoxList.Transform.Position, FlightSeconds));
        }
        flights.Append(() => ShowPrizes(prizes));
        flights.Unscaled().For(this).OnEnd(Finish);
    }

    private ListViewItem? RowOf(int index) => rewardBoxList.ItemList.FirstOrDefault(row => row.Index == index);

    private static void ShowPrizes(RingBoxTableData[] prizes) =>
        TipsUIManager.ShowItemTips([.. prizes.Select(static prize => GetPropsTipsData.GetOne(prize.Reward.id, prize.Reward.value))], true);

    private void ResetSpin()
    {
        // The lamp goes out before its index is forgotten, or it would stay lit.
        if (lastAnimationIndex >= 0) flashItems[lastAnimationIndex].SetIsOnWithoutNotify(false);
        lastAnimationIndex = -1;
        foreach (var effect in effects)
            effect.SetActive(false);
    }
}
