using Task = System.Threading.Tasks.Task;

namespace Ironvale.Game.UI;

/// <summary>Applies a faction's look to the whole UI: sprites, fonts and text colours.</summary>
public static class Skin
{
    private const float NARROW = .84f, SLANT = 8;

    private static readonly string[] s_Sheets = ["Interface/Brask", "Interface/Skarn", "Interface/Icons"];
    private static Task s_Preparing = Task.CompletedTask;

    static Skin() => Host.OnReset(static () =>
    {
        Changed = null;
        Inks = SkinInks.Ironvale;
    });

    /// <summary>Raised when the skin changes.</summary>
    public static event Action? Changed;

    /// <summary>The text colours of the current skin.</summary>
    public static SkinInks Inks { get; private set; } = SkinInks.Ironvale;

    /// <summary>Starts loading the sprite sheets in the background, before the window opens. Nothing else may be loaded until <see cref="Load"/>.</summary>
    public static void Prepare() => s_Preparing = Task.Run(static () => Array.ForEach(s_Sheets, Resources.Prepare));

    /// <summary>Registers the skin's sprites, which ship with the program.</summary>
    public static void Load()
    {
        s_Preparing.Wait();
        foreach (string sheet in s_Sheets)
            Resources.Load<SpriteSheet>(sheet);
    }

    /// <summary>Uploads the sprite sheets to the GPU in advance, which takes a moment. The other side's isn't needed yet.</summary>
    public static void Send()
    {
        Resources.Load<SpriteSheet>("Interface/" + Sprites.Skin)?.Send();
        Resources.Load<SpriteSheet>("Interface/Icons")?.Send();
    }

    public static void Use(Faction side)
    {
        bool isSkarn = side == Faction.Skarn;
        Inks = isSkarn ? SkinInks.Skarn : SkinInks.Ironvale;
        Sprites.Skin = isSkarn ? nameof(Faction.Skarn) : nameof(Faction.Brask);
        var headline = new TypeStyle { Weight = FontWeight.Bold, Squeeze = NARROW, Slant = isSkarn ? 0 : SLANT, Capitals = true, Line = 1.15f };
        TypeStyles.Define("Display", headline);
        TypeStyles.Define("Title", headline);
        TypeStyles.Define("Heading", headline);
        TypeStyles.Define("Button", headline);
        var number = new TypeStyle { Weight = FontWeight.Bold, Squeeze = NARROW };
        TypeStyles.Define("Number", number);
        TypeStyles.Define("Counter", number with { EvenDigits = true });
        TypeStyles.Define("Body", new TypeStyle { Weight = FontWeight.Medium, Line = 1.35f });
        TypeStyles.Define("Strong", new TypeStyle { Weight = FontWeight.SemiBold, Line = 1.3f });
        Changed?.Invoke();
    }
}
