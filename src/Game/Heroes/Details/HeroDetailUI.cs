/*
 * Shows the battle power and a list of attributes for the hero in use. OnShow has HeroDetailUIData
 * gather them first, because the list's row callback reads DataList by index; OnHide empties it
 * again.
 */
using System.Globalization;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>What the hero in use takes into battle, with everything the player owns.</summary>
public sealed class HeroDetailUI : BaseUI
{
    private readonly HeroDetailUIData data = new();
    private Button Mask = null!;
    private Button CloseButton = null!;
    private Label powerText = null!;
    private ListView listView = null!;

    public override void OnCreate()
    {
        Mask.OnClick.AddListener(Close);
        CloseButton.OnClick.AddListener(Close);
        listView.Event_OnRefreshScrollViewItem += (row, index) => row.GetComponent<HeroDetailItemUI>()!.Init(data.DataList[index]);
    }

    public override void OnShow()
    {
        data.UpdateData();
        powerText.Text = data.BattlePower.ToString("N0", CultureInfo.InvariantCulture);
        listView.Refresh(data.DataList.Count, false);
    }

    /// <summary>
    /// The rows hold text that is already translated, so they are gathered again instead of only
    /// redrawn.
    /// </summary>
    public override void OnLanguageChange() => OnShow();

    public override void OnHide() => data.Clear();
}
