using System.Text;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Glyphs;
using Zelk.Graphics;

namespace GameFramework;

/// <summary>
/// Watches over the text field on its object: refuses some characters, keeps the text short, covers bad words when the player has
/// finished, and switches the buttons that need a text.
/// </summary>
public sealed class InputFieldValidator : Component
{
    private const char Empty = '\0';

    private static readonly HashSet<char> InvalidChars = [.. "'\"~`@$%^&*()+=><|{}/\\:;\r\n"];

    /// <summary>Covers bad words in all fields.</summary>
    public static bool GlobalEnable = true;

    /// <summary>The last text had bad words, which are covered now. Any change of the text forgets it.</summary>
    public bool hasBlockWords;

    [Authored] private bool enableLengthLimit = true;
    [Authored] private bool enableBlock = true;

    /// <summary>For what is only read as plain text, such as the chat: nothing that can be written is refused.</summary>
    [Authored] private bool takesEverySign;

    [Authored] private Selectable[] selectableControls = [];
    [Authored] private Material? interactableDisabledMaterial;
    [Authored] private Image[] interactableReplaceMaterialImages = [];
    private int singleByteCharCountLimit = -1;
    private bool disabled;

    /// <summary>In characters; below 1 there is none.</summary>
    public int InputLengthLimit { get; private set; } = -1;

    /// <summary>In bytes; below 1 there is none.</summary>
    public int InputBytesLimit { get; private set; } = -1;

    /// <summary>Keeps the buttons off, from the next change of the text on.</summary>
    public bool Disabled
    {
        get => disabled;
        set
        {
            disabled = value;
            if (!value) CheckTextIsEmpty();
        }
    }

    private TextField InputField => field ??= GetComponent<TextField>()!;

    public void SetInputLengthLimit(int limit) => (InputLengthLimit, InputBytesLimit) = (limit, -1);

    /// <param name="limit">In bytes: Chinese characters take three, Latin letters one.</param>
    /// <param name="singleByteCharCountLimit">How many Latin letters end the text before that; below 1 as many as fit.</param>
    public void SetInputBytesLimit(int limit, int singleByteCharCountLimit)
    {
        (InputLengthLimit, InputBytesLimit) = (-1, limit);
        this.singleByteCharCountLimit = singleByteCharCountLimit < 1 ? limit : singleByteCharCountLimit;
    }

    public char OnValidateInput(string text, int charIndex, char addedChar) =>
        (takesEverySign || IsPlain(addedChar)) && (!enableLengthLimit || HasRoom(text, addedChar)) ? addedChar : Empty;

    public void OnValueChanged(string text)
    {
        hasBlockWords = false;
        CheckTextIsEmpty();
    }

    public void OnEndEdit(string text)
    {
        if (!enableBlock || !GlobalEnable) return;
        (var filtered, hasBlockWords) = TextValidateUtil.FilterBlockWords(InputField.Text);
        InputField.SetTextWithoutNotify(filtered);
    }

    public void CheckTextIsEmpty() =>
        ControlSwitch.Set(selectableControls, interactableReplaceMaterialImages, interactableDisabledMaterial, InputField.Text.Length > 0 && !disabled);

    protected override void OnStarted()
    {
        InputField.OnValidate += OnValidateInput;
        InputField.OnValueChanged.AddListener(OnValueChanged);
        InputField.OnEndEdit.AddListener(OnEndEdit);
        CheckTextIsEmpty();
    }

    // With signs that nobody can see, one player could look like another.
    private bool IsPlain(char character) => !InvalidChars.Contains(character) && Fonts.Has(InputField.Label?.Font ?? Fonts.Default, character);

    // The first half of a sign speaks for the whole.
    private static int CountBytes(char character) => char.IsHighSurrogate(character) ? 4 : Encoding.UTF8.GetByteCount([character]);

    private bool HasRoom(string text, char addedChar)
    {
        if (InputLengthLimit >= 1) return InputField.CharacterCount < InputLengthLimit;
        if (InputBytesLimit < 1) return true;
        return text.Count(static character => character < 128) < singleByteCharCountLimit
            && Encoding.UTF8.GetByteCount(text) + CountBytes(addedChar) <= InputBytesLimit;
    }
}
