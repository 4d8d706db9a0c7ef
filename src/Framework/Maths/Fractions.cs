namespace GameFramework;

/// <summary>Pays fractions out in whole numbers: what is left of one counts with the next.</summary>
public struct Fractions
{
    // Ten times 1.1 is a little less than 11.
    private const float Slack = 0.001f;

    private float rest;

    public int Collect(float amount)
    {
        rest += amount;
        var whole = (int)(rest + Slack);
        rest -= whole;
        return whole;
    }
}
