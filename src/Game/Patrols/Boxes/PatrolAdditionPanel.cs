/*
 * Shows which patrol bonuses the player has and explains each in a small tip. Init greys the rank
 * and card buttons that are not yet earned and refreshes the hero list; OnCreated wires the taps.
 * ShowVip, ShowCard and ShowHero each build a title and coloured lines, and all end in Show, which
 * puts the tip beside what was tapped.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>The bonuses of patron ranks, month cards and heroes. A tap tells more.</summary>
public sealed class PatrolAdditionPanel : BindableBehaviour
{
    private const int RankText = 1180040;
    private const int MonthCardText = 1270000;
    private const int SuperMonthCardText = 1270001;
    private const int BonusOfText = 1180020;
    private const int NothingText = 1180039;
    private const int FromStarText = 1271032;
    private const int MonthCardRow = 1000;
    private const int SuperMonthCardRow = 2000;

    // A rank's last benefits have nothing to do with patrols.
    private const int OtherBenefits = 3;

    private const string OwnColor = "#FFFFFF";
    private const string LockedColor = "#A1A2A3";

    private static readonly Color LockedText = new(0.5f, 0.5f, 0.5f);

    private Button additionVip = null!;
    private Button superValueMonthCard = null!;
    private Button luxuryMonthCard = null!;
    private ListView additionHero = null!;

    public void Init()
    {
        EnsureCreated();
        SetLocked(additionVip, VipModel.VipLevel < 1);
        SetLocked(superValueMonthCard, !MonthCardModel.IsHasMonthCard);
        SetLocked(luxuryMonthCard, !MonthCardModel.IsHasSuperMonthCard);
        additionHero.Refresh(HeroModel.HeroGameDataList.Count, true);
    }

    protected override void OnCreated()
    {
        additionVip.OnClick.AddListener(ShowVip);
        // Ownership is read at the tap, so the tip's colour is current even if a card was gained
        // after Init; the grey look waits for the next Init.
        superValueMonthCard.OnClick.AddListener(() => ShowCard(superValueMonthCard, MonthCardText, MonthCardRow, MonthCardModel.IsHasMonthCard));
        luxuryMonthCard.OnClick.AddListener(() => ShowCard(luxuryMonthCard, SuperMonthCardText, SuperMonthCardRow, MonthCardModel.IsHasSuperMonthCard));
        // The tap is wired when a row is created and the hero is set at each refresh, so a refresh
        // adds no second listener.
        additionHero.Event_OnCreateScrollViewItem += static row => row.GetComponent<PatrolHeroItem>()!.Event_OnClickHeroCard += ShowHero;
        additionHero.Event_OnRefreshScrollViewItem += static (row, index) => row.GetComponent<PatrolHeroItem>()!.Init(HeroModel.HeroGameDataList[index]);
    }

    private static void SetLocked(Button button, bool isLocked)
    {
        // A button without this component keeps its look.
        if (button.GetComponent<SetGrayMat>() is not { } look) return;
        look.TextGrayColor = LockedText;
        look.SetGray(isLocked);
    }

    private void ShowVip()
    {
        var lines = VipModel.GetVipTableDataFromLevel(VipModel.VipLevel) is { } row ? TextSystem.GetText(row.Des).Split('|') : [];
        // Above rank 0 the last three parts of the text are dropped: of 8 parts, 5 stay. The floor
        // of 0 keeps a text with fewer than three from giving a negative end. At rank 0 or below,
        // the whole text stays.
        if (VipModel.VipLevel > 0) lines = lines[..Math.Max(lines.Length - OtherBenefits, 0)];
        Show(additionVip, TextSystem.Format(RankText, Math.Max(VipModel.VipLevel, 0)), string.Join('\n', lines.Select(static line => Paint(line, LockedColor))));
    }

    /// <summary>
    /// Only the part after the last '|' is shown, so "a|b|c" gives "c"; a text without '|' is shown
    /// whole. If the table has no such row, the description is empty.
    /// </summary>
    private static void ShowCard(Button button, int title, int rowID, bool isOwned) => Show(button, TextSystem.GetText(title),
        TableDataSystem.GetSingleMonthCardTableData(rowID) is { } row ? Paint(TextSystem.GetText(row.Des).Split('|')[^1], isOwned ? OwnColor : LockedColor) : "");

    private static void ShowHero(PatrolHeroItem item)
    {
        if (item.GameData is not { } hero) return;
        var rows = hero.GetAllUpgradeTableData();
        var lines = new List<string>();
        // A gain belongs to the upgrade row at the same place in its own list. Gains that are
        // skipped still count as places, so with an empty gain at place 1, the one at place 2
        // still reads rows[2].
        foreach (var (place, gain) in (TableDataSystem.GetHeroUpgradeAttr(hero.BasicTableData.StarID) ?? []).Index())
        {
            if (gain.ID == 0 || place >= rows.Count || AttributeData.GetOne(gain.ID, gain.Value) is not { } attribute) continue;
            var (star, text) = (rows[place].Level, AttributeText.Plus(attribute.displayName, attribute.ValueText));
            // A hero with 3 stars shows a gain of star 3 in white, and one of star 5 in grey with
            // the star it needs behind it.
            lines.Add(hero.StarLevel >= star ? Paint(text, OwnColor) : Paint(text, LockedColor) + $" ({TextSystem.Format(FromStarText, star)})");
        }
        // Only an owned hero without lines is said to bring nothing; for one not owned the
        // description stays empty.
        var nothing = hero.HadOwned ? TextSystem.GetText(NothingText) : "";
        Show(item, hero.Name + TextSystem.GetText(BonusOfText), lines.Count > 0 ? string.Join('\n', lines) : nothing);
    }

    private static void Show(Component beside, string title, string description) =>
        SmallTips.SetInfoByText(Paint(title, "#1F84D9"), description, (RectTransform)beside.Transform);

    private static string Paint(string text, string color) => $"<color={color}>{text}</color>";
}
