namespace GameFramework;

/// <summary>A game mode.</summary>
public sealed class GamePlayItem(GameplaySelectionTableData tableData)
{
    public enum Status
    {
        Lock = 0,

        /// <summary>Opens with cups that the player still lacks.</summary>
        ShowCup = 1,
        Unlock = 2,
    }

    public int Id => tableData.ID;

    public GameplaySelectionTableData TableData => tableData;

    public Status ItemStatus => tableData.UnlockType != 0 ? Status.Lock : NeedCup > 0 ? Status.ShowCup : Status.Unlock;

    /// <summary>Cups still missing.</summary>
    public long NeedCup => Math.Max(tableData.Unlock - UserInfoModel.Cup, 0);
}
