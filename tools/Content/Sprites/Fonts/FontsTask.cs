/*
 * Subsets the game's fonts with the external tool pyftsubset and then rewrites the list of signs
 * they share. Run calls CutAll, which writes the wanted characters to a temporary file for each
 * face and hands it to Cut with options for that kind of face. SignList.Write comes last because
 * it reads the font files in the content folder.
 */
using System.Diagnostics;
using System.Text;

namespace Zelk.Content.Sprites;

/// <summary>Cuts the fonts down to the characters the game can show.</summary>
public sealed class FontsTask : IContentTask
{
    private static readonly (string Name, string Source, bool IsLatin)[] Faces =
    [
        ("Baloo2-Bold", "baloo-2/700Bold/Baloo2_700Bold.ttf", true),
        ("NotoSansSC-Black", "noto-sans-sc/900Black/NotoSansSC_900Black.ttf", false),
        ("NotoSansSC-Bold", "noto-sans-sc/700Bold/NotoSansSC_700Bold.ttf", false),
        ("ZelkTitle", "lilita-one/400Regular/LilitaOne_400Regular.ttf", true),
    ];

    public string Verb => "fonts";

    public string Summary => "cuts the fonts to the characters in use, and lists these";

    public int Order => 20;

    public bool Run(ContentFolder content)
    {
        var isSound = CutAll(content);
        SignList.Write(content.Root);
        return isSound;
    }

    private static bool CutAll(ContentFolder content)
    {
        // Without the packages the task still succeeds: the fonts stay as they are, and Run lists
        // the signs from those.
        if (ArtPackages.Folder is not { } packages)
        {
            Console.WriteLine($"  left as they are: {ArtPackages.Setting} names no folder with the fonts (docs/content.md)");
            return true;
        }
        var list = Path.GetTempFileName();
        foreach (var (name, source, isLatin) in Faces)
        {
            // One temporary file is overwritten for every face. The Chinese faces get the Latin
            // signs too, so that these are among the signs all fonts share.
            File.WriteAllText(list, isLatin ? Latin() : Latin() + Chinese());
            var path = content.PathOf("fonts", name + ".ttf");
            // Latin faces keep only kerning. The others lose all layout features and the tables
            // behind them, including the vertical metrics in vhea and vmtx. ZelkTitle is Latin as
            // well, so its name has to be tested before isLatin.
            Cut(Path.Combine(packages, "@expo-google-fonts", source), list, path,
            [
                // The title font's licence reserves its name for the whole font; the cut one keeps only the notices.
                .. isLatin ? new[] { "--layout-features=kern", "--drop-tables+=GDEF" } : ["--layout-features=", "--drop-tables+=BASE,vhea,vmtx,GSUB,GPOS,GDEF"],
                name == "ZelkTitle" ? "--name-IDs=0,13,14" : isLatin ? "--name-IDs=0,1,2,3,4,5,6" : "--name-IDs=*",
            ]);
            Console.WriteLine($"  {name}: {new FileInfo(path).Length / 1024} KB");
        }
        File.Delete(list);
        return true;
    }

    private static string Latin()
    {
        // The euro sign lies outside both ranges below, so it is put in by hand.
        var signs = new StringBuilder("\u20AC");
        for (var sign = ' '; sign <= '\u017F'; sign++) signs.Append(sign);
        for (var sign = '\u2010'; sign <= '\u2027'; sign++) signs.Append(sign);
        return signs.ToString();
    }

    /// <summary>The common characters of simplified Chinese and their punctuation, as the character set GB 2312 lists them, and a few signs.</summary>
    private static string Chinese()
    {
        // .NET knows GB2312 only after this provider is registered; without it GetEncoding throws.
        Encoding.RegisterProvider(CodePagesEncodingProvider.Instance);
        // The empty replacement makes byte pairs without a character decode to nothing, so the
        // loops can try all 87 rows of 94 places blindly.
        var encoding = Encoding.GetEncoding("GB2312", EncoderFallback.ReplacementFallback, new DecoderReplacementFallback(""));
        var signs = new StringBuilder("\u25B6\u25BC\u25C0\u2713\u30FB");
        for (var row = 0xA1; row <= 0xF7; row++)
        for (var place = 0xA1; place <= 0xFE; place++)
            signs.Append(encoding.GetString([(byte)row, (byte)place]).Where(IsUseful).ToArray());
        // These two ranges repeat characters that the set already gave, which does no harm, as the
        // text only names what to keep.
        for (var sign = '\u3000'; sign < '\u3020'; sign++) signs.Append(sign);
        for (var sign = '\uFF00'; sign <= '\uFF60'; sign++) signs.Append(sign);
        return signs.ToString();
    }

    // The set's private places, small Roman numerals, phonetic letters and marks for upright text are never shown.
    private static bool IsUseful(char sign) =>
        sign is not ((>= '\uE000' and <= '\uF8FF') or (>= '\u2170' and <= '\u2179') or (>= '\uFE30' and <= '\uFE4F') or '\u0251' or '\u0261');

    private static void Cut(string font, string list, string target, string[] options)
    {
        // The tool has to be on the path. Arguments go over as a list, so folders with spaces need
        // no quotes.
        using var process = Process.Start(new ProcessStartInfo("pyftsubset",
            [font, "--text-file=" + list, "--output-file=" + target, "--no-hinting", .. options]) { RedirectStandardError = true })!;
        // Read to the end before waiting: a tool that fills the error pipe would block, and
        // WaitForExit would never return.
        var problems = process.StandardError.ReadToEnd();
        process.WaitForExit();
        // A failed cut ends the whole task, so no list of signs is written from half-renewed
        // fonts.
        if (process.ExitCode != 0) throw new InvalidOperationException("pyftsubset failed: " + problems);
    }
}
