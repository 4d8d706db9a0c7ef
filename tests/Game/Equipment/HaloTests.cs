/*
 * Compares the gains that HaloPanel promises for a break-through with what the hero's attributes
 * really gain. The test fills the remaining slots, wears every piece, reads the promise, raises
 * the break level in the model and takes the difference.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Texts;

namespace Zelk.Game.Tests.Equipment;

public sealed class HaloTests : PlayTest
{
    [Fact]
    public void A_break_through_promises_what_all_pieces_together_get()
    {
        PlayAsGuest();
        Open();
        // What isn't worn needn't be ready.
        Assert.EndsWith("0/1", Text("breakCondition"));
        UISystem.Hide<HaloPanel>();
        // Builds the item IDs for slots 2 to 6: slot 2 gives 10001 + 200 = 10201, and with 01
        // appended 1020101.
        for (var slot = 2; slot <= 6; slot++)
            Earn($"item gain {10001 + 100 * slot}01 1");
        foreach (var piece in EquipModel.EquipDataList.Where(static piece => !piece.isWorn).ToList())
        {
            // The piece is selected before the request goes out, and WearEquip applies the answer
            // to the model.
            EquipModel.SetSelectEquipData(piece, piece.EquipType);
            NetworkSystem.Send(new WearEquipReq { Id = piece.instanceID, Wear = true }, static data => EquipModel.WearEquip(data.Message<WearEquipResp>()));
            Until("the piece", () => piece.isWorn);
        }

        Open();
        var promised = (Number("nextAttack"), Number("nextHp"), Number("nextDefend"));
        var before = Strength();
        EquipModel.SetEquipBreakLevel(1);
        var after = Strength();
        // At level 1 there is nothing yet that its percentage could raise.
        Assert.Equal(promised, (after.Attack - before.Attack, after.Health - before.Health, after.Defence - before.Defence));

        static void Open() => UISystem.Show<HaloPanel>(ValueTuple.Create(BagOperateType.eUpgradeEquip));

        static string Text(string label) => UISystem.Get<HaloPanel>()!.SceneObject.FindInTree(label)!.GetComponent<Label>()!.Text;

        // Takes the last part but one between plus signs and tags: "10<b>+5</b>" splits into 10,
        // b>, 5 and /b>, which gives 5.
        static long Number(string label) => long.Parse(Text(label).Split('+', '<')[^2]);

        static (long Attack, long Health, long Defence) Strength() =>
            new HeroAttributeData(HeroModel.CurUseHeroGameData!.ID) is var hero ? (hero.Attack.Value, hero.HPMax.Value, hero.Defence.Value) : default;
    }
}
