namespace GameFramework;

/// <summary>What a picture or a frame asks for.</summary>
internal enum AvatarUnlockCondition
{
    None = 0,
    Level = 1,
    Item = 2,
    VIPLevel = 3,
}
