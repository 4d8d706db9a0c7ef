using System.Globalization;

namespace GameFramework;

/// <summary>The lines about the attributes of a piece.</summary>
public sealed class EquipInfoAttributeCtrl : Component
{
    /// <summary>The height of a line.</summary>
    [Authored] public float pery = 40;

    [Authored] public List<SceneObject> mList = [];

    public PropsBagData? mEquipData { get; private set; }

    public void UpdateUI(PropsBagData item) => mEquipData = item;

    /// <summary>Reads values with their unit behind them: "%" for percents, "f" for thousandths.</summary>
    public static class UpExcute
    {
        private const float Thousandths = 1000;

        public static string GetValue(string value) => value.EndsWith('f') ? Write("{0}", Number(value) / Thousandths) : value;

        /// <returns>How much more the second value is.</returns>
        public static string GetChangeValue(string value1, string value2) => value1 switch
        {
            [.., '%'] => Write("{0}%", Number(value2) - Number(value1)),
            [.., 'f'] => Write("{0}", (Number(value2) - Number(value1)) / Thousandths),
            _ => Write("{0}", Number(value2) - Number(value1)),
        };

        private static int Number(string value) =>
            int.TryParse(value.TrimEnd('%', 'f'), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : 0;

        private static string Write(string format, object number) => Utils.FormatString(format, number);
    }
}
