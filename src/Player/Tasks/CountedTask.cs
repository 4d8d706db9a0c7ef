using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>Something that the server counts for the player, and how far it has come.</summary>
public abstract class CountedTask
{
    protected CountedTask(int id, int condition, ReceiveAwardStatus receiveAwardStatus, int progress)
    {
        ID = id;
        taskCondition = TableDataSystem.GetSingleTaskConditionTableData(condition);
        DescFunc = Describe;
        NameFunc = () => TextSystem.GetText(taskCondition?.NameTextID ?? 0);
        Refresh(receiveAwardStatus, progress);
    }

    public int ID { get; }

    public TaskConditionTableData? taskCondition { get; }

    public ReceiveAwardStatus ReceiveAwardStatus { get; private set; }

    /// <summary>As the server counts, also beyond the target.</summary>
    public int Progress { get; private set; }

    /// <summary>In the language of the moment.</summary>
    public Func<string> DescFunc { get; }

    /// <inheritdoc cref="DescFunc"/>
    public Func<string> NameFunc { get; }

    public void Refresh(ReceiveAwardStatus receiveAwardStatus, int progress) => (ReceiveAwardStatus, Progress) = (receiveAwardStatus, progress);

    protected abstract string Describe();
}
