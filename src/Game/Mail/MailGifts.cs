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
        // What no table knows, damage has left: it must not keep the whole box closed.
        var gifts = mail.header.Item.Where(static gift => PropsBasicData.GetOne(gift.ItemId) != null).Take(most).ToList();
        while (icons.Count < gifts.Count)
            icons.Add(itemTemplate!.Clone(Transform).GetComponent<PropsRewardItem>()!);
        for (var i = 0; i < icons.Count; i++)
        {
            icons[i].SceneObject.SetActive(i < gifts.Count);
            if (i < gifts.Count) icons[i].Data = new PropsRewardData(gifts[i].ItemId, gifts[i].ItemCount) { status = mail.Status };
        }
    }
}
