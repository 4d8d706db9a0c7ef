using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>A task of the pets' handbook.</summary>
public sealed class PetTaskData(Pet_Task config)
{
    public Pet_Task Config { get; } = config;

    public int Id => Config.ID;

    public int Progress { get; set; }

    public ReceiveAwardStatus Status { get; set; }
}
