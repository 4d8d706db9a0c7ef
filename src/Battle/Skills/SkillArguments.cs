using System.Globalization;

namespace GameFramework;

/// <summary>Reads the numbers of skills. What is missing or no number is a fault of the row, unless one asks with Try.</summary>
internal static class SkillArguments
{
    extension(string[] args)
    {
        public int Int(int index) => int.Parse(args[index], CultureInfo.InvariantCulture);

        public long Long(int index) => long.Parse(args[index], CultureInfo.InvariantCulture);

        public float Float(int index) => float.Parse(args[index], CultureInfo.InvariantCulture);

        /// <returns>Milliseconds as seconds.</returns>
        public float Seconds(int index) => args.Float(index) / 1000;

        public bool TryInt(int index, out int value) => int.TryParse(args.ElementAtOrDefault(index), CultureInfo.InvariantCulture, out value);

        public bool TryLong(int index, out long value) => long.TryParse(args.ElementAtOrDefault(index), CultureInfo.InvariantCulture, out value);

        public bool TryFloat(int index, out float value) => float.TryParse(args.ElementAtOrDefault(index), CultureInfo.InvariantCulture, out value);
    }
}
