using Zelk.Templates;

namespace GameFramework;

/// <summary>What lies in a letter, side by side.</summary>
public sealed class MailGifts : Component
{
    private readonly List<PropsRewardItem> icons = [];

    [Authored] private SceneObject? itemTemplate;

    /// <summary>More are not shown.</summary>
    [Authored] private int most = 12;

    public void Show(MailGameData mail)
    {
        var count = Math.Min(mail.header.Item.Count, most);
        while (icons.Count < count)
            icons.Add(itemTemplate!.Clone(Transform).GetComponent<PropsRewardItem>()!);
        for (var i = 0; i < icons.Count; i++)
        {
            icons[i].SceneObject.SetActive(i < count);
            if (i < count) icons[i].Data = new PropsRewardData(mail.header.Item[i].ItemId, mail.header.Item[i].ItemCount) { status = mail.Status };
        }
    }
}
