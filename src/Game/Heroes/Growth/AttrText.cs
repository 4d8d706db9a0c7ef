using System.Globalization;

namespace GameFramework;

/// <summary>Attributes in words, as the growth screens write them.</summary>
public static class AttrText
{
    extension(AttributeData attribute)
    {
        /// <summary>The value without its name: whole percents, or a number.</summary>
        public string ValueText => attribute.Format(0);

        /// <summary>The value, with one decimal where it is a percentage.</summary>
        public string ExactValueText => attribute.Format(1);

        private string Format(int decimals) => attribute.isPercent
            ? (attribute.value * 100d / AttributeData.PERCENT_BASE).ToString("F" + decimals, CultureInfo.InvariantCulture) + "%"
            : attribute.value.ToString(CultureInfo.InvariantCulture);
    }
}
