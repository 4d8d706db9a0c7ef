/*
 * Explains one patrol box in a panel that its mask or close button hides. Init stores the box,
 * fills the fixed parts and refreshes the list, whose rows read their drops from the stored box.
 * OnUpdate then renews the time to the next key whenever a countdown is due.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Explains a patrol box: how many keys it holds, when the next one comes, and what it may bring.</summary>
public sealed class PatrolInfoPanel : BindableBehaviour
{
    private Button mask = null!;
    private Button closeButton = null!;
    private Image boxIcon = null!;
    private Label boxName = null!;
    private Label maxKeyCount = null!;
    private Label leftRecoverTime = null!;
    private SceneObject getKeyParent = null!;
    private ListView listView = null!;
    private PatrolBoxGameData? gameData;

    public void Init(PatrolBoxGameData gameData)
    {
        EnsureCreated();
        // Stored before ShowTime and the list's refresh, since both work from the field.
        this.gameData = gameData;
        boxIcon.Sprite = SpriteAtlasSystem.GetPatrolBoxIcon(gameData.TableData.ID);
        boxName.Text = gameData.Name;
        maxKeyCount.SetText($"x{gameData.TableData.Storage}");
        getKeyParent.SetActive(gameData.IsActive);
        ShowTime();
        listView.Refresh(gameData.WeightRandomIDCount.DataList.Count);
    }

    /// <returns>Days, hours and minutes, or hours, minutes and seconds.</returns>
    public static string Describe(int seconds)
    {
        // Negative seconds count as 0 and give "00:00:00".
        var left = TimeSpan.FromSeconds(Math.Max(seconds, 0));
        // From a day on, seconds are dropped: 90061 gives "1:01:01", a day, an hour and a minute.
        // Below that, 3661 gives "01:01:01" with its seconds.
        return left.Days > 0 ? $"{left.Days}:{left:hh\\:mm}" : left.ToString("hh\\:mm\\:ss", System.Globalization.CultureInfo.InvariantCulture);
    }

    protected override void OnCreated()
    {
        mask.OnClick.AddListener(() => SceneObject.SetActive(false));
        closeButton.OnClick.AddListener(() => SceneObject.SetActive(false));
        listView.Event_OnRefreshScrollViewItem += (row, index) =>
            row.GetComponent<PatrolRewardItem>()!.Init(gameData!.WeightRandomIDCount, index, gameData.TableData.ID);
    }

    protected override void OnUpdate()
    {
        if (Countdowns.IsDue) ShowTime();
    }

    private void ShowTime()
    {
        // For an inactive box the text is left as it was; an active one with no time left gets a
        // fixed text instead.
        if (gameData is { IsActive: true } box) leftRecoverTime.Text = box.GetRemainLeft() is > 0 and var left ? Describe(left) : TextSystem.GetText(1180034);
    }
}
