namespace GameFramework;

/// <summary>What the stars of a ring bring, in words.</summary>
public static class RingTexts
{
    private const string Gain = "#1FD8A1";

    extension(MagicRingGameData ring)
    {
        /// <summary>What a star does for the ring's wearer.</summary>
        /// <param name="star">The star's row.</param>
        /// <param name="count">How often the ring has been stirred by what the player did.</param>
        public static string DescribeGift(RingStarTableData star, int count)
        {
            if (star.SpecialNum is not [var deeds, _, var most, ..] || AttributeData.GetOne(star.PassiveType, star.PassiveNum) is not { } gift) return "";
            var sum = AttributeData.GetOne(star.PassiveType, (long)star.PassiveNum * count);
            return TextSystem.Format(star.SpecialTextID, Mark(deeds), Mark(AttributeText.Plus(gift)), Mark($"{count}/{most}"), Mark($"{gift.displayName}:{sum?.ValueText}"));
        }

        /// <summary>A star's attribute, as often as it counts.</summary>
        public static string DescribeStar(RingStarTableData star, int times) => AttributeText.Plus(AttributeData.GetOne(star.PassiveType, (long)star.PassiveNum * times));
    }

    private static string Mark(object text) => $"<color={Gain}>{text}</color>";
}
