using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Templates;
using Zelk.Texts;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>A draw: lamps run round and stop on the prize's quality, then a light flies to each prize in the list.</summary>
public sealed partial class MagicRingBoxUI
{
    private const int SpinCurve = 200003;
    private const int LoopCount = 4;
    private const float SpinSeconds = 5;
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
    private int lastAnimationIndex = -1;
    private Tween? spin;
    private Sequence? flights;

    // From the request to the end of its animation.
    private bool isDrawing;
    private bool isAsking;

    private void CreateSpin()
    {
        flashItems = [quality4, quality3, quality2, quality1];
        effectParent.SetActive(false);
    }

    private void DrawForFree()
    {
        if (MagicRingModel.useFreeCount >= MagicRingModel.MaxBoxFreeCountCount || KillsLeft < MagicRingModel.killNumberIntervalCount)
            SmallTips.SetInfoByText(TextSystem.GetText(FreeDrawTitle), TextSystem.Format(FreeDrawText, MagicRingModel.MaxBoxFreeCountCount), (RectTransform)freeBoxBtn.Transform);
        else
            Draw(new RingDrawAwardReq { IsFree = true }, static data => [data.Message<RingDrawAwardResp>().Position]);
    }

    private void DrawOnce()
    {
        if (DrawPrice.CanPay(itemPrice, diamondPrice)) Draw(new RingDrawAwardReq(), static data => [data.Message<RingDrawAwardResp>().Position]);
    }

    private void DrawMany()
    {
        if (DrawPrice.CanPay(DrawPrice.Times(itemPrice, LargeCount), LargeDiamondPrice))
            Draw(new RingDrawAwardTenReq(), static data => data.Message<RingDrawAwardTenResp>().Position);
    }

    private void Draw(Google.Protobuf.IMessage request, Func<NetworkGameData, IEnumerable<int>> placesOf)
    {
        if (isDrawing) return;
        isDrawing = isAsking = true;
        // The draw may end the round, and the push that says so comes first.
        var round = Box.CurRound;
        NetworkSystem.Send(request, data =>
        {
            isAsking = false;
            if (!data.isSucceed)
            {
                isDrawing = false;
                TipsUIManager.ShowTipsByCodeID(data.responseCode);
                return;
            }
            MagicRingModel.RefreshMagicBoxRedDot();
            var rows = MagicRingBoxGameData.GetTableDataByRound(round);
            RingBoxTableData[] prizes = [.. placesOf(data).Select(place => rows[place - 1])];
            // Whoever has left the screen finds the prizes in the bag.
            if (UISystem.IsOpen<MagicRingBoxUI>()) Spin(round, prizes);
            else isDrawing = false;
        });
    }

    private void Spin(int round, RingBoxTableData[] prizes)
    {
        ShowFreeDraws();
        var lamp = Math.Clamp(prizes[0].Quality - LowestQuality, 0, flashItems.Length - 1);
        if (jumpAniToggle.IsOn)
        {
            Light(lamp);
            ShowPrizes(prizes);
            Finish();
            return;
        }
        var curve = TableDataSystem.GetCurve(SpinCurve);
        spin = Tweening.Value(0f, 1f, SpinSeconds, time =>
        {
            var steps = (int)MathF.Ceiling(Math.Clamp(curve.Evaluate(time), 0, 1) * flashItems.Length * LoopCount);
            Light((lamp + steps) % flashItems.Length);
        }).Unscaled().For(this).OnEnd(() => FlyTo(round, prizes));
    }

    private void ShowOdds()
    {
        var odds = DrawOdds.ByQuality(Box.TableDatas.Where(static prize => !Box.IsDrawn(prize.Position)).Select(static prize => (prize.Quality, prize.Weight)));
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
        if (curRound != round) roundItems[round - 1].IsOn = true;
        flights = Tweening.Sequence();
        for (var i = 0; i < prizes.Length; i++)
        {
            var index = prizes[i].Position - 1;
            if (i == effects.Count) effects.Add(effectParent.Clone(effectParent.Transform.Parent!));
            var effect = effects[i];
            effect.SetActive(true);
            effect.Transform.Position = flashItems[lastAnimationIndex].Transform.Position;
            if (RowOf(index) == null) flights.Append(() => rewardBoxList.MoveToTargetPositionAnimated(index, true));
            flights.Append(() => Tweening.To(() => effect.Transform.Position, place => effect.Transform.Position = place,
                RowOf(index)?.Transform.Position ?? rewardBoxList.Transform.Position, FlightSeconds));
        }
        flights.Append(() => ShowPrizes(prizes));
        flights.Unscaled().For(this).OnEnd(Finish);
    }

    private void Finish()
    {
        isDrawing = false;
        Refresh();
    }

    private ListViewItem? RowOf(int index) => rewardBoxList.ItemList.FirstOrDefault(row => row.Index == index);

    private static void ShowPrizes(RingBoxTableData[] prizes) =>
        TipsUIManager.ShowItemTips([.. prizes.Select(static prize => GetPropsTipsData.GetOne(prize.Reward.id, prize.Reward.value))], true);

    private void ResetSpin()
    {
        if (lastAnimationIndex >= 0) flashItems[lastAnimationIndex].SetIsOnWithoutNotify(false);
        lastAnimationIndex = -1;
        foreach (var effect in effects)
            effect.SetActive(false);
    }

    private void StopSpin()
    {
        // A draw that is still on its way goes on, and is shown if the player comes back in time.
        isDrawing = isAsking;
        spin?.Kill();
        flights?.Kill();
        ResetSpin();
    }
}
