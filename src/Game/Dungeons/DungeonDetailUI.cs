/*
 * Lets the player step through a dungeon's difficulties and passes sweep and enter clicks on with
 * the chosen one. Show sets Data and starts at the highest difficulty on offer; Hide clears Data,
 * after which ShowDifficulty and Raise do nothing. Only ShowDifficulty sets difficultyLevel, so
 * its limits hold for the events too.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>One dungeon: chooses the difficulty, then enters or sweeps.</summary>
public sealed class DungeonDetailUI : BindableBehaviour
{
    private const int NotWonText = 1290017;

    private readonly List<PropsCountItem> propItems = [];
    private Button mask = null!;
    private Label titleText = null!;
    private Button closeButton = null!;
    private SceneObject rewardItems = null!;
    private Label difficultyText = null!;
    private Button difficultyLeft = null!;
    private Button difficultyRight = null!;
    private Button sweepButton = null!;
    private Button enterButton = null!;
    private SceneObject lockObj = null!;
    private SceneObject freeObj = null!;
    private SceneObject ticketObj = null!;
    private SceneObject adObj = null!;
    private int difficultyLevel;

    /// <summary>The player wants to sweep this difficulty.</summary>
    public event Action<DungeonModel.ItemData, int>? SweepClickEvent;

    /// <summary>The player wants to fight in this difficulty.</summary>
    public event Action<DungeonModel.ItemData, int>? EnterClickEvent;

    public DungeonModel.ItemData? Data { get; private set; }

    public void Show(DungeonModel.ItemData data)
    {
        Data = data;
        SceneObject.SetActive(true);
        if (data.DefaultTable is not { } row) return;
        titleText.Text = TextSystem.GetText(row.NameText);
        ShowDifficulty(data.MaxDifficulty + 1);
        DungeonEntryMarks.Show(data, lockObj, freeObj, adObj, ticketObj);
    }

    public void Hide()
    {
        Data = null;
        SceneObject.SetActive(false);
    }

    public void SetInteractable(bool interactable) => sweepButton.Interactable = enterButton.Interactable = interactable;

    protected override void OnCreated()
    {
        base.OnCreated();
        mask.OnClick.AddListener(Hide);
        closeButton.OnClick.AddListener(Hide);
        // At difficulty 1 the limit in ShowDifficulty keeps it at 1.
        difficultyLeft.OnClick.AddListener(() => ShowDifficulty(difficultyLevel - 1));
        difficultyRight.OnClick.AddListener(OnRightClick);
        // The event is read at the click, so listeners added later are heard.
        sweepButton.OnClick.AddListener(() => Raise(SweepClickEvent));
        enterButton.OnClick.AddListener(() => Raise(EnterClickEvent));
        rewardItems.GetComponentsInTree(propItems, includeInactive: true);
    }

    private void OnRightClick()
    {
        // The tip comes only where a further difficulty exists but is still closed. With
        // MaxDifficulty 3 and 10 ids that is at 4, and the call below then stays at 4.
        if (Data is { } data && difficultyLevel == data.MaxDifficulty + 1 && difficultyLevel < data.Ids.Length) TipsUIManager.ShowByTextID(NotWonText);
        ShowDifficulty(difficultyLevel + 1);
    }

    // Each difficulty pays its own reward, so the icons follow it.
    private void ShowDifficulty(int difficulty)
    {
        if (Data is not { } data) return;
        // With MaxDifficulty 3 and 10 ids the range is 1 to 4; with MaxDifficulty 10 it is 1 to
        // 10. Ids needs at least one entry, as Math.Clamp throws when the upper bound is below 1.
        difficultyLevel = Math.Clamp(difficulty, 1, Math.Min(data.Ids.Length, data.MaxDifficulty + 1));
        difficultyText.SetText($"{difficultyLevel}");
        // A difficulty without a table has no rewards, and the loop then hides the icons.
        var rewards = data.GetTable(difficultyLevel)?.Reward ?? [];
        for (var i = 0; i < propItems.Count; i++)
        {
            propItems[i].SceneObject.SetActive(i < rewards.Length);
            if (i < rewards.Length) propItems[i].Data = new PropsCountData(rewards[i].id, rewards[i].value);
        }
    }

    private void Raise(Action<DungeonModel.ItemData, int>? clicked)
    {
        if (Data is { } data) clicked?.Invoke(data, difficultyLevel);
    }
}
