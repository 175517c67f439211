/*
 * Furnishes a rich account and lets Walker lead through its pages by a script of steps. The
 * account and its events are prepared on the server first; then the game restarts, and the walk
 * begins only when loading is over. From there Run steps the host until Host.Quitting, and returns
 * the walk's exit code.
 */
using Ironvale.Bench.Drawing;
using Ironvale.Game.Developer;
using Ironvale.Game.UI;
using Ironvale.Server;

namespace Ironvale.Bench.Play;

/// <summary>Leads through the pages of an advanced account in a window, and takes a picture of each.</summary>
internal static class TourRun
{
    private static readonly DateTime s_Start = new(2030, 5, 6, 12, 0, 0, DateTimeKind.Utc);

    public static int Run(Options options)
    {
        int[] size = [.. (options["size"] ?? "1280x720").Split('x').Select(int.Parse)];
        using var host = new PlayHost(seed: 1, s_Start, skipTutorial: true, size: (size[0], size[1]));
        host.EnterFirstBase();
        bool isSkarn = options["side"] == "Skarn";
        new Account("tour", isSkarn ? Faction.Skarn : Faction.Brask, options["player"] ?? (isSkarn ? "s-420" : "s-560"), Riches: 20_000).Furnish(host);
        host.ChangePlayer(request => PlayEvents(host, request));
        host.Restart(TimeSpan.FromHours(3));
        EntryPrompts.Enabled = false;
        Graphics.Supersampling = options.GetNumber("samples", 1);
        host.RunUntil(static () => !PlayHost.IsLoading);
        string shots = Directory.CreateDirectory(options["to"] ?? ".").FullName, steps = Path.Combine(shots, "steps.walk");
        // Building names in the steps carry the prefix of Brask. For Skarn it is exchanged, which
        // is why Walker reads a copy in the folder of the pictures; for Brask the text stays the
        // same.
        File.WriteAllText(steps, File.ReadAllText(options["walk"] ?? Path.Combine(AppContext.BaseDirectory, "Tour", "Pages.walk"))
            .Replace("BBuild_", isSkarn ? "SBuild_" : "BBuild_"));
        Walker.Start(new WalkOptions
        {
            File = steps,
            Shots = shots,
            MoveClock = host.Pass,
            Give = ServerInterface.GiveCard,
            Inspect = static () => TextAudit.FindCut(World.All<Text>()),
        });
        while (!Host.Quitting)
        {
            // Drawing takes long without a graphics card, and only the pictures count.
            Graphics.IsStill = true;
            host.Step();
        }

        return Walker.ExitCode;
    }

    /// <summary>Half of each track's rewards are earned and collected, so that the event's pages show more than empty bars.</summary>
    private static void PlayEvents(PlayHost host, Request request)
    {
        DesignTables tables = host.Server.GetService<DesignTables>();
        EventScores scores = host.Server.GetService<EventScores>();
        foreach (EventData run in scores.GetRunning(request.Now))
        {
            foreach (ProgressionComponent track in tables.ProgressionComponents.ByEventID(run.ID))
            {
                // The first half, rounded down: 5 steps give 2 earned ones. The rows have to come
                // in the order of their points, and a track needs at least two, as earned[^1]
                // fails on an empty array.
                ProgressionReward[] steps = tables.ProgressionRewards.ByProgressionComponentID(track.ID), earned = steps[..(steps.Length / 2)];
                // Halfway between the last earned step and the next: with steps at 10, 20, 30 and
                // 40 points, 25 are added.
                scores.Add(request, track, (earned[^1].PointsRequired + steps[earned.Length].PointsRequired) / 2);
                string[] ids = [.. earned.Select(static step => step.ID)];
                EventScores.AddClaimed(request.Data, request.Player.UserId, request.Now, run.InstanceID, track.ID, ids);
                foreach (ProgressionReward step in earned)
                {
                    // The pattern doesn't match null, so a step without tokens leaves the wallet
                    // alone.
                    if (Server.EventRewards.GetTokens(step) is var (slot, amount))
                        request.Player.Wallet.Change(slot, amount, step.ID);
                }
            }
        }
    }
}
