/*
 * Carries a shortcut's arguments to the steps of a copied chunk and decides which game mode the
 * chunk needs. GoToManager calls InitializeData before Initialize, because the steps read the
 * arguments from here, and plays the chunk once no mode change is needed.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The chunk for one type of shortcut. Its steps read the shortcut's arguments when the chunk is copied.</summary>
public class GoToChunkBase : TutorialChunkBase
{
    public GoToChunkType m_ChunkType;

    public string m_Arg1 { get; private set; } = "";

    public string m_Arg2 { get; private set; } = "";

    public string m_Arg3 { get; private set; } = "";

    public string m_TipID { get; private set; } = "";

    /// <summary>An unknown name gives the enum's first value.</summary>
    public static T Read<T>(string name)
        where T : struct, Enum =>
        Enum.TryParse(name, out T value) ? value : default;

    public virtual void InitializeData(string arg1, string arg2, string arg3, string tipID)
    {
        m_Arg1 = arg1;
        m_Arg2 = arg2;
        m_Arg3 = arg3;
        m_TipID = tipID;
    }

    public override bool IsValidOnInitialize() => false;

    /// <summary>
    /// A shortcut without a first argument names no target.
    /// </summary>
    public override bool IsValid() => m_Arg1.Length > 0;

    public override bool CanStartSteps() => true;

    public override bool SetGameStateInternal(bool force)
    {
        // False means that the chunk can play in the current mode. True means that a mode was
        // requested and the chunk has to wait for it.
        if (GetTargetMode() is not { } mode || mode == Modes.Current)
            return false;
        Modes.Request(mode);
        return true;
    }

    /// <summary>
    /// A screen shortcut forces the base only if one of its steps opens the store, so the steps
    /// must have read their arguments by then. Null leaves the mode as it is.
    /// </summary>
    private GameMode? GetTargetMode() => m_ChunkType switch
    {
        GoToChunkType.Screen or GoToChunkType.Screen_Convo
            when Instances.Any(static step => step is GoToScreenStep { m_Screen: ScreenType.Store }) => GameMode.Base,
        GoToChunkType.Battle or GoToChunkType.Battle_Convo => GameMode.WorldMap,
        GoToChunkType.Building or GoToChunkType.Building_Convo => GameMode.Base,
        GoToChunkType.Scene_Convo when Enum.TryParse(m_Arg1, ignoreCase: true, out GameMode mode) => mode,
        _ => null,
    };
}
