/*
 * Holds the emoji groups, the emojis of the chosen group and a short saved history. LoadEmojis
 * fills all three; SwitchEmojiGroup then swaps the shown list, and UseEmoji updates the history,
 * saves its ids and tells listeners. ClearEmojis empties the memory but not what was saved.
 */
namespace GameFramework;

// The emojis to choose from, and those that the player likes.
public static partial class ChatModel
{
    private const int MostRemembered = 7;

    private static readonly List<EmojiListTableData> emojiHistory = [];

    public static event Action? Event_OnEmojiHistoryChanged;

    public static int CurrentEmojiGroup { get; private set; }

    /// <summary>The first emoji of each group.</summary>
    public static IReadOnlyList<EmojiListTableData> EmojiGroupList { get; private set; } = [];

    /// <summary>Those of the current group.</summary>
    public static IReadOnlyList<EmojiListTableData> EmojiList { get; private set; } = [];

    /// <summary>Used lately, the newest last.</summary>
    public static IReadOnlyList<EmojiListTableData> EmojiHistory => emojiHistory;

    public static EmojiListTableData GetEmojiHistory(int index) => emojiHistory[index];

    public static void SwitchEmojiGroup(int emojiGroup)
    {
        CurrentEmojiGroup = emojiGroup;
        EmojiList = [.. TableDataSystem.GetAllEmojiListTableData().Where(emoji => emoji.Group == emojiGroup)];
    }

    public static void UseEmoji(EmojiListTableData tableData)
    {
        // One already in the list only moves to the end. With 7 remembered, a new one pushes out
        // index 0, so the count stays 7.
        if (!emojiHistory.Remove(tableData) && emojiHistory.Count >= MostRemembered) emojiHistory.RemoveAt(0);
        emojiHistory.Add(tableData);
        LocalSaveSystem.SaveEmojiHistory([.. emojiHistory.Select(static emoji => emoji.ID)]);
        Event_OnEmojiHistoryChanged.Raise();
    }

    private static void LoadEmojis()
    {
        // The groups stay until ClearEmojis, so a repeated load keeps the player's chosen group.
        if (EmojiGroupList.Count == 0)
        {
            EmojiGroupList = [.. TableDataSystem.GetAllEmojiListTableData().DistinctBy(static emoji => emoji.Group)];
            // Group 0 is chosen only when there is no other.
            SwitchEmojiGroup(EmojiGroupList.FirstOrDefault(static emoji => emoji.Group != 0)?.Group ?? 0);
        }
        emojiHistory.Clear();
        // An id without a row in the table is skipped, and no saved history counts as empty.
        foreach (var id in LocalSaveSystem.LoadEmojiHistory() ?? [])
            if (TableDataSystem.GetSingleEmojiListTableData(id) is { } emoji)
                emojiHistory.Add(emoji);
    }

    private static void ClearEmojis()
    {
        emojiHistory.Clear();
        (EmojiGroupList, EmojiList, CurrentEmojiGroup) = ([], [], 0);
    }
}
