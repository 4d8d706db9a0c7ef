namespace GameFramework;

/// <summary>The stores that purchases go through.</summary>
public enum RechargePlatform
{
    None = 0,
    Appstore = 1,
    GooglePlay = 2,
    Wechat = 3,
    Pelvix = 4,
    Tirn = 5,
}
