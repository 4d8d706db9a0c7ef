namespace GameFramework;

/// <summary>The way of the light over the runes: twice over all of them in any order, and last to the one that rises.</summary>
public sealed class RuneRoulette
{
    private readonly List<int> randomIndexList = new(25);
    private readonly List<int> animIndexList = new(50);

    public int Steps => animIndexList.Count;

    public int this[int step] => animIndexList[Math.Clamp(step, 0, animIndexList.Count - 1)];

    public void Shuffle(int count, int awardIndex)
    {
        randomIndexList.Clear();
        animIndexList.Clear();
        for (var i = 0; i < count; i++)
            randomIndexList.Add(i);
        System.Random.Shared.Shuffle(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(randomIndexList));
        var place = randomIndexList.IndexOf(awardIndex);
        (randomIndexList[place], randomIndexList[^1]) = (randomIndexList[^1], awardIndex);
        animIndexList.AddRange(randomIndexList);
        animIndexList.AddRange(randomIndexList);
    }
}
