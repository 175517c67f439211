using System.CommandLine;
using Ironvale.Game.Developer;

namespace Ironvale;

/// <summary>Runs a single battle or replay, with a server and an account that are deleted afterwards.</summary>
internal sealed partial class PlayCommand
{
    private int PlayFight(ParseResult arguments, HostOptions options, FightOptions fightOptions)
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory("ironvale-fight-");
        Task<LocalServer> starting = Task.Run(() => new LocalServer(folder.FullName, isDeveloper: true, skipTutorial: true, clock: options.Clock));
        options = options with { DataFolder = folder.FullName };
        Fight fight = null!;
        FightResult? result = null;
        try
        {
            if (options.Headless)
                result = RunHeadless();
            else
                Host.Run(options, BeginFight);
        }
        finally
        {
            starting.Result.Dispose();
            folder.Delete(recursive: true);
        }

        if ((result ?? fight.Result) is { } line)
            Console.WriteLine(line.ToJson());
        return fight.Errors > 0 ? 1 : Walker.ExitCode;

        void BeginFight() => Begin(arguments, () =>
        {
            LoadLooks();
            fight = FightStart.Begin(fightOptions);
            Reach(starting.Result.Address, starting.Result.Key);
            // There is nothing to show when the options name no battle.
            if (fight.IsOver)
                Host.Quit();
        });

        FightResult RunHeadless()
        {
            Host.Start(options);
            BeginFight();
            FightResult headless = HeadlessFight.Run(fight);
            // A walk may have steps left, on the result screen.
            while (arguments.GetValue(m_Walk) != null && fight.Result != null && !Host.Quitting)
            {
                WebTransfer.WaitForAll();
                // Loading takes real time, so the walk's patience must not run out faster than that.
                if (Game.GameFlowManager.IsChangingModes())
                    Thread.Sleep(TimeSpan.FromSeconds(HeadlessFight.STEP));
                Host.Step(HeadlessFight.STEP);
            }

            Host.Dispose();
            return headless with { Errors = fight.Errors };
        }
    }
}
