using System.Text.Json;
using GameFramework;
using Zelk.Road;

var (seed, to, from) = (1, "", "");
for (var i = 0; i + 1 < args.Length; i += 2)
    _ = args[i] switch { "--seed" => (seed = int.Parse(args[i + 1])).ToString(), "--to" => to = args[i + 1], "--from" => from = args[i + 1], _ => "" };
var root = Path.GetFullPath(Path.Combine("artifacts", "road", seed.ToString()));
var play = Path.Combine(root, "play");
if (Directory.Exists(play)) Directory.Delete(play, true);
Directory.CreateDirectory(play);
var notes = new Notes();
if (from != "")
{
    var saved = Path.Combine(root, from);
    foreach (var file in Directory.EnumerateFiles(saved, "*", SearchOption.AllDirectories))
    {
        var copy = Path.Combine(play, Path.GetRelativePath(saved, file));
        Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
        File.Copy(file, copy);
    }
    notes = JsonSerializer.Deserialize<Notes>(File.ReadAllText(Path.Combine(saved, "notes.json")))!;
}
using var session = new Session(play, seed, from == "" ? null : notes.Time);
var traveller = new Traveller(session, notes);
while (Traveller.Place != to)
{
    var won = traveller.GoOn();
    Console.WriteLine($"{notes.Battles[^1]} gold {UserInfoModel.Gold} energy {UserInfoModel.ActionPoint}");
    if (!won) continue;
    notes.Time = session.Clock.GetUtcNow();
    File.WriteAllText(Path.Combine(play, "notes.json"), JsonSerializer.Serialize(notes));
    session.SaveTo(Path.Combine(root, Traveller.Place));
}
