/*
 * Steps through dialogues built from the table and keeps a record of the heard ones for the
 * server. Trigger picks a dialogue by its current line and raises Event_OnStoryStart; from there,
 * repeated calls of Next move the line on until it returns false, or Skip ends it at once. Both
 * ends go through Keep, which writes the index into serverData and sends it. LoadServerData puts
 * stored indexes back into the dialogues, and one whose index has reached its line count is not
 * triggered again.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>Plays short dialogues at certain moments, each once. Whoever sees such a moment triggers them here.</summary>
public static class StorySystem
{
    private const int OnTutorial = 6;

    private static readonly ClientDataSave save = new(ClientDataType.Dialog);
    private static List<StoryGameData>? stories;
    private static StoryServerData? serverData;
    private static StoryGameData? currentStoryGameData;

    static StorySystem() => Statics.Register(typeof(StorySystem), static () =>
    {
        // The dialogues carry the account's progress in their index, so they are dropped too and
        // built afresh from the table at the next use.
        save.Forget();
        (stories, serverData, currentStoryGameData, CurrentStoryTableData) = (null, null, null, null);
    }, isOfAccount: true);

    /// <summary>A line is to be shown.</summary>
    public static event Action<StoryTableData>? Event_OnStoryStart;

    public static event Action<int>? Event_OnStoryGroupFinish;

    /// <summary>The line that is shown.</summary>
    public static StoryTableData? CurrentStoryTableData { get; private set; }

    /// <summary>
    /// GroupBy keeps the order of first appearance, so the table's order decides which dialogue
    /// Trigger tries first and how its lines follow each other.
    /// </summary>
    private static List<StoryGameData> Stories => stories ??=
        [.. TableDataSystem.GetAllStoryTableData().GroupBy(static row => row.GroupID).Select(static lines => new StoryGameData(lines.Key, [.. lines]))];

    /// <summary>Takes over what the server kept.</summary>
    public static void LoadServerData(string serverDataString)
    {
        // Progress in memory that is still unconfirmed wins over the given string: it is sent
        // again and the string is ignored, otherwise a dialogue just heard could count as unheard.
        if (save.IsUnconfirmed && serverData != null)
        {
            SendStoryProgressToServer();
            return;
        }
        serverData = save.Read<StoryServerData>(serverDataString) ?? new();
        foreach (var entry in serverData.itemList)
            if (Stories.Find(story => story.groupID == entry.groupID) is { } story) story.index = entry.index;
            else Debug.LogError("服务端数据里有表数据中不存在的groupID " + entry.groupID);
    }

    /// <summary>Starts the first dialogue not heard yet whose line waits for this.</summary>
    public static bool Trigger(Func<StoryTableData, bool> isMoment) => Trigger(isMoment, static _ => true);

    /// <param name="isMoment">Chooses the dialogue.</param>
    /// <param name="isNow">Whether that one starts; no other does.</param>
    public static bool Trigger(Func<StoryTableData, bool> isMoment, Func<StoryTableData, bool> isNow)
    {
        foreach (var story in Stories)
        {
            // A finished dialogue has no current line and is passed over.
            if (story.Current is not { } line || !isMoment(line)) continue;
            // The first dialogue that matches decides alone: if it may not start now, the search
            // ends, even when a later one would match too.
            if (!isNow(line)) return false;
            TriggerStory(story);
            return true;
        }
        return false;
    }

    /// <summary>The tutorial's part hasn't been heard.</summary>
    public static bool HasGuideStory => Stories.Exists(static story => story.Current?.TriggerTime == OnTutorial);

    /// <summary>The tutorial's part.</summary>
    public static void ShowGuideStory() => Trigger(static line => line.TriggerTime == OnTutorial);

    public static void TriggerStory(StoryGameData storyData)
    {
        if (storyData.Current is not { } line) return;
        currentStoryGameData = storyData;
        LoadStory(line);
        Event_OnStoryStart.Raise(line);
    }

    public static void LoadStory(StoryTableData tableData) => CurrentStoryTableData = tableData;

    /// <returns>False after the last line.</returns>
    public static bool Next()
    {
        if (currentStoryGameData is not { IsFinish: false } story) return false;
        if (story.Next() is { } line)
        {
            LoadStory(line);
            return true;
        }
        Keep(story);
        Event_OnStoryGroupFinish.Raise(story.groupID);
        return false;
    }

    /// <summary>Counts the whole dialogue as heard.</summary>
    public static void Skip()
    {
        if (currentStoryGameData is not { } story) return;
        // Sets the index to the line count, so the record equals that of a dialogue heard to its
        // end. Event_OnStoryGroupFinish is raised only by Next.
        story.Finish();
        Keep(story);
    }

    public static void SendStoryProgressToServer()
    {
        if (serverData != null) save.Send(serverData);
    }

    private static void Keep(StoryGameData story)
    {
        // Before LoadServerData there is no record to write to, and the dialogue is finished only
        // in memory.
        if (serverData == null) return;
        var entry = serverData.itemList.Find(entry => entry.groupID == story.groupID);
        if (entry == null) serverData.itemList.Add(entry = new() { groupID = story.groupID });
        entry.index = story.index;
        SendStoryProgressToServer();
    }
}
