/*
 * Computes a formula while reading it once from left to right, without building a tree. Evaluate
 * starts Comparison, which leads down through Sum, Product and Power to Single, so what is called
 * deeper binds tighter; brackets and arguments start again at Comparison. The methods share the
 * position `at` and leave it behind what they have read.
 */
using System.Globalization;

namespace Zelk.Content.Rows;

/// <summary>
/// Computes a cell such as `round(12 * level ^ 1.3)`. It knows + - * / ^ %, comparisons (1 when true, else 0),
/// the names its scope gives it, and the functions of <see cref="FormulaFunctions"/>.
/// </summary>
public ref struct Formula
{
    private readonly ReadOnlySpan<char> text;
    private readonly IScope scope;
    private int at;

    private Formula(ReadOnlySpan<char> text, IScope scope)
    {
        this.text = text;
        this.scope = scope;
    }

    /// <exception cref="FormatException">The text is no formula, or names something unknown.</exception>
    public static double Evaluate(string text, IScope scope)
    {
        var formula = new Formula(text, scope);
        var value = formula.Comparison();
        // Comparison stops at the first thing it can't use, so anything left over, as in `3 4`,
        // means the text is no formula.
        if (formula.Next() != '\0')
            throw new FormatException($"'{text}' is no number and no formula.");
        return value;
    }

    private double Comparison()
    {
        var left = Sum();
        while (true)
        {
            // Longer signs are tried first, or `<` would take the start of `<=`. Chains run from
            // the left: `3 > 2 > 1` becomes `1 > 1`, which is 0.
            if (Take("<=")) left = left <= Sum() ? 1 : 0;
            else if (Take(">=")) left = left >= Sum() ? 1 : 0;
            else if (Take("!=")) left = left != Sum() ? 1 : 0;
            else if (Take("<")) left = left < Sum() ? 1 : 0;
            else if (Take(">")) left = left > Sum() ? 1 : 0;
            else if (Take("=")) left = left == Sum() ? 1 : 0;
            else return left;
        }
    }

    private double Sum()
    {
        var value = Product();
        while (true)
        {
            if (Take("+")) value += Product();
            else if (Take("-")) value -= Product();
            else return value;
        }
    }

    private double Product()
    {
        var value = Power();
        while (true)
        {
            if (Take("*")) value *= Power();
            else if (Take("/")) value /= Power();
            else if (Take("%")) value %= Power();
            else return value;
        }
    }

    private double Power()
    {
        var value = Single();
        // Calling itself for the exponent groups powers from the right: `2 ^ 3 ^ 2` is 2 ^ 9 =
        // 512.
        return Take("^") ? Math.Pow(value, Power()) : value;
    }

    private double Single()
    {
        // A minus takes the whole power after it, so `-2 ^ 2` is -4, while `2 ^ -1` still gives
        // 0.5.
        if (Take("-"))
            return -Power();
        if (Take("("))
        {
            var value = Comparison();
            Expect(")");
            return value;
        }

        Next();
        var start = at;
        while (at < text.Length && (char.IsLetterOrDigit(text[at]) || text[at] is '.' or '_'))
            at++;
        var word = text[start..at].ToString();
        if (word.Length == 0)
            throw new FormatException($"'{text}' is no number and no formula.");
        // A leading digit makes it a number, so a name can't begin with one.
        if (char.IsDigit(word[0]))
            return double.Parse(word, CultureInfo.InvariantCulture);
        // Arguments are computed before the call, so `if` has both its branches worked out, and an
        // unknown name in the unused one still fails.
        return Take("(") ? FormulaFunctions.Call(word, Arguments()) : scope.Number(word);
    }

    private List<double> Arguments()
    {
        var arguments = new List<double>();
        if (Take(")"))
            return arguments;
        do
            arguments.Add(Comparison());
        while (Take(","));
        Expect(")");
        return arguments;
    }

    /// <summary>
    /// Skips spaces and shows the next character without taking it; '\0' stands for the end.
    /// </summary>
    private char Next()
    {
        while (at < text.Length && text[at] == ' ')
            at++;
        return at < text.Length ? text[at] : '\0';
    }

    private bool Take(string sign)
    {
        Next();
        if (!text[at..].StartsWith(sign))
            return false;
        at += sign.Length;
        return true;
    }

    private void Expect(string sign)
    {
        if (!Take(sign))
            throw new FormatException($"'{text}' lacks a '{sign}'.");
    }
}
