namespace Ironvale.ContentBuild.Sound;

/// <summary>Plays sounds through the game's mixer into a file, for review and for machines without audio.</summary>
internal static class SoundDemo
{
    private const float PAUSE = 0.25f;
    private const float LONGEST = 12;
    private const double FRAME = 1 / 60.0;

    /// <param name="bank">The available sounds.</param>
    /// <param name="file">The recording to write.</param>
    /// <param name="beginnings">Name prefixes of the groups to play; empty for all.</param>
    public static void Record(SoundBank bank, string file, string[] beginnings)
    {
        Host.Start(new HostOptions { Headless = true, SoundTo = file });
        SoundOut.Add(bank);
        float time = 0;
        foreach (SoundGroup group in bank.Groups.Where(group => beginnings.Length == 0 || beginnings.Any(group.Name.StartsWith)))
        {
            foreach (SoundVariation variation in group.Variations)
            {
                Console.WriteLine($"{time,7:0.00} s  {group.Name} {variation.Style}");
                time += Play(group.Name, variation);
            }
        }

        Host.Dispose();
    }

    private static float Play(string group, SoundVariation variation)
    {
        SoundOut.Style = variation.Style;
        Voice voice = SoundOut.Play(group);
        float length = Math.Min(variation.Clip!.Length, LONGEST);
        Run(length);
        voice.FadeOut(0.2f);
        Run(PAUSE);
        return length + PAUSE;
    }

    private static void Run(float seconds)
    {
        for (double time = 0; time < seconds; time += FRAME)
            Host.Step(FRAME);
    }
}
