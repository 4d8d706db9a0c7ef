/*
 * Turns each score file into an Ogg file of the same base name. Run first checks for the sound
 * font and the two programs, and returns false before writing if one is missing. Then each score
 * is read, played and written in turn, so a bad score stops the run but leaves the earlier files
 * written.
 */
namespace Zelk.Content.Sounds;

/// <summary>Plays the scores and writes them as music files.</summary>
public sealed class MusicTask : IContentTask
{
    private const double Quality = 2;
    private const double LoudnessOfThemes = -20;
    private const double LoudnessOfJingles = -17;
    private const float Ceiling = 0.8f;

    public string Verb => "music";
    public string Summary => "Plays the scores and writes content/sounds/Music_* and Jingle_*";
    public int Order => 31;

    public bool Run(ContentFolder content)
    {
        if (!File.Exists(Orchestra.SoundFont))
        {
            // The synthesizer only warns, and would write silence over the music.
            Console.WriteLine($"  nothing was written: {Orchestra.SoundFont} is missing, which Debian's fluid-soundfont-gm brings");
            return false;
        }
        if (!Helper.Has("fluidsynth", "oggenc")) return false;
        foreach (var file in Recipes.Files(content, "Scores"))
        {
            var name = Path.GetFileNameWithoutExtension(file);
            var score = ScoreReader.Read(name, File.ReadLines(file));
            // Looping scores are levelled at -20 and the others at -17, so jingles come out louder
            // than themes.
            var clip = Orchestra.Play(score, score.Loops ? LoudnessOfThemes : LoudnessOfJingles, Ceiling);
            OggFile.Write(content.PathOf("sounds", name + ".ogg"), clip, Quality);
            Console.WriteLine($"  {name,-16} {clip.Seconds,5:F1} s");
        }
        return true;
    }
}
