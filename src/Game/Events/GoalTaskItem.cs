using Com.Zelk.Protocol;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A goal of one of the seven days.</summary>
public sealed class GoalTaskItem : ListViewItem
{
    private const int ScoreText = 1150520;

    private Label descText = null!;
    private Label scoreText = null!;
    private RewardIcons rewards = null!;
    private ClaimButton claimButton = null!;

    public event Action<GoalTaskItem>? Event_OnOperate;

    public SevenGoalTaskAwardGameData? GameData { get; private set; }

    /// <param name="isOpen">Whether what the player does still counts.</param>
    public void Init(SevenGoalTaskAwardGameData goal, bool isOpen)
    {
        GameData = goal;
        var (row, target) = (goal.TableData, goal.TableData.Condition.value);
        // Stages are known by the numbers of their rooms, which tell the player nothing.
        var isStage = row.Type == (int)ConditionType.PassNormalChapter1021;
        var (done, all) = isStage ? (goal.Progress >= target ? 1 : 0, 1) : (Math.Clamp(goal.Progress, 0, target), target);
        descText.Text = $"{TextSystem.Format(row.NameTextID, isStage ? AchievementGameData.StageOfRoom(target) : target)} ({done}/{all})";
        scoreText.Text = TextSystem.Format(ScoreText, row.ScoreReward);
        rewards.Show(row.Reward);
        claimButton.Show(goal.AwardStatus, isOpen && GotoTargetFunction.CanGoto((ConditionType)row.Type));
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        claimButton.Button.OnClick.AddListener(() => Event_OnOperate?.Invoke(this));
    }
}
