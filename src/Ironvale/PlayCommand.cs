using System.CommandLine;
using Ironvale.Game.Developer;

namespace Ironvale;

/// <summary>The game as a program, with what developers and tests may ask of it.</summary>
internal sealed class PlayCommand : RootCommand
{
    private readonly Option<string?> m_Scene = new("--scene") { Description = "Opens a developer scene: " + string.Join(", ", DeveloperScenes.Names) };
    private readonly Option<string?> m_Walk = new("--walk") { Description = "Plays the steps of a file as a player would, then quits" };
    private readonly Option<string> m_Shots = new("--shots") { Description = "Folder for the pictures of a walk", DefaultValueFactory = _ => "." };
    private readonly Option<string?> m_Stats = new("--stats") { Description = "Writes a line for each frame into a file" };
    private readonly Option<string> m_Size = new("--size") { Description = "Size of the window in pixels", DefaultValueFactory = _ => "1280x720" };
    private readonly Option<string?> m_Data = new("--data") { Description = "Folder for everything the game remembers; another one is another player" };
    private readonly Option<string?> m_Sound = new("--sound") { Description = "Records the sound into a WAV file instead of playing it" };
    private readonly Option<bool> m_Edit = new("--edit") { Description = "Takes in changes of the content folder while the game runs (with ./play)" };
    private readonly Option<bool> m_Headless = new("--headless") { Description = "Runs without window and sound; a walk then takes no pictures" };
    private readonly Option<int?> m_Seed = new("--seed") { Description = "Makes chance repeatable" };

    public PlayCommand() : base("Ironvale, a game of two islands and one harbour.")
    {
        foreach (Option option in (Option[])[m_Scene, m_Walk, m_Shots, m_Stats, m_Size, m_Data, m_Sound, m_Edit, m_Headless, m_Seed])
            Add(option);
        m_Size.Validators.Add(result =>
        {
            if (ReadSize(result.GetValueOrDefault<string>()) == null)
                result.AddError("Write the size as WIDTHxHEIGHT");
        });
        SetAction(Play);
    }

    private int Play(ParseResult arguments)
    {
        string scene = arguments.GetValue(m_Scene) ?? nameof(Menu);
        if (!DeveloperScenes.Names.Contains(scene, StringComparer.Ordinal))
        {
            Console.Error.WriteLine($"There is no scene {scene}; there are {string.Join(", ", DeveloperScenes.Names)}");
            return 2;
        }

        (int width, int height) = ReadSize(arguments.GetRequiredValue(m_Size))!.Value;
        var options = new HostOptions
        {
            Title = "Ironvale",
            Width = width,
            Height = height,
            DataFolder = arguments.GetValue(m_Data),
            SoundTo = arguments.GetValue(m_Sound),
            Headless = arguments.GetValue(m_Headless),
            Seed = arguments.GetValue(m_Seed),
        };
        Host.Run(options, () => Begin(arguments, scene));
        return Walker.ExitCode;
    }

    private void Begin(ParseResult arguments, string scene)
    {
        if (arguments.GetValue(m_Stats) is { } stats)
            FrameStats.Record(stats);
        if (arguments.GetValue(m_Edit))
            World.Create("Content").Add<ContentWatch>();
        DeveloperScenes.Open(scene);
        if (arguments.GetValue(m_Walk) is { } walk)
            Walker.Start(new WalkOptions { File = walk, Shots = arguments.GetRequiredValue(m_Shots) });
    }

    private static (int Width, int Height)? ReadSize(string? text) =>
        text?.Split('x') is [var width, var height] && int.TryParse(width, out int w) && int.TryParse(height, out int h) && w > 0 && h > 0
            ? (w, h)
            : null;
}
