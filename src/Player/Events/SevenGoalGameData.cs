/*
 * Stores the goals grouped by day, the state of each day and the score rewards, while
 * ActivityModel works out the statuses and passes them in. A refill calls Reset first, then adds
 * goals, day states and rewards. Days are listed in the order in which they were first added.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The goals of the first seven days, their points, and the rewards for these.</summary>
public sealed class SevenGoalGameData(int score)
{
    private readonly OrderedDictionary<int, List<SevenGoalTaskAwardGameData>> taskGameDatas = [];
    private readonly OrderedDictionary<int, ReceiveAwardStatus> dayUnlockStatus = [];
    private readonly List<SevenGoalScoreAwardGameData> scoreGameDatas = [];

    public long CloseTimeMs { get; private set; }

    public int CurScore { get; private set; } = score;

    /// <summary>By day, from 1.</summary>
    public IReadOnlyDictionary<int, List<SevenGoalTaskAwardGameData>> TaskGameDatas => taskGameDatas;

    /// <summary>By day: open or not yet.</summary>
    public IReadOnlyDictionary<int, ReceiveAwardStatus> DayUnlockStatus => dayUnlockStatus;

    public IReadOnlyList<SevenGoalScoreAwardGameData> ScoreGameDatas => scoreGameDatas;

    /// <summary>
    /// Creates the day's list at its first goal, and the goal at its first mention. The same ID
    /// again on that day updates the goal instead of doubling it.
    /// </summary>
    public void SetSevenGoalTaskAwardData(int day, int id, ReceiveAwardStatus awardStatus, int pregress)
    {
        if (!taskGameDatas.TryGetValue(day, out var tasks)) taskGameDatas.Add(day, tasks = []);
        var task = tasks.Find(task => task.TableData.ID == id);
        if (task == null) tasks.Add(task = new(id));
        task.SetServerData(awardStatus, pregress);
    }

    public void SetSevenGoalUnlockStatus(int day, ReceiveAwardStatus awardStatus) => dayUnlockStatus[day] = awardStatus;

    /// <summary>
    /// Appends without looking for the same ID, so a refill needs Reset first.
    /// </summary>
    public void AddSevenGoalScoreAwardData(SevenGoalScoreAwardGameData gameData) => scoreGameDatas.Add(gameData);

    /// <summary>
    /// An ID that is not in the list is ignored.
    /// </summary>
    public void RefreshSevenGoalScoreAwardData(int id, ReceiveAwardStatus awardStatus) =>
        scoreGameDatas.Find(award => award.TableData.ID == id)?.SetAwardStatus(awardStatus);

    public void SetCloseTimeMs(long ms) => CloseTimeMs = ms;

    public void SetCurScore(int score) => CurScore = score;

    /// <summary>
    /// Leaves the score and the close time alone; they have their own setters.
    /// </summary>
    public void Reset()
    {
        taskGameDatas.Clear();
        dayUnlockStatus.Clear();
        scoreGameDatas.Clear();
    }
}
