/*
 * Lays out a board of keys and turns presses into changes of a text that it does not keep itself.
 * SetShown opens it and has MakeKeys build the rows for the language. Amend then takes the text,
 * does one thing per call and returns the result: Pressed finds the key, Type carries it out, and
 * Step and StepRow move the focus through Choose. The end of typing is asked for separately with
 * IsConfirmedBy, as Type does nothing for the Confirm key. The methods share the list of keys, the
 * chosen one, and the flags for Shift and alphabet.
 */
namespace Cindervale;

/// <summary>
/// Letters at the lower edge of the screen, for whoever types with a pad or a finger. The text prompt shows it as long as no real keyboard is in use, and asks
/// it what was typed. It has the letters of the player's language.
/// </summary>
public sealed class ScreenKeyboard : CinderBehaviour
{
    private const int Columns = 13;
    private const float KeyWidth = 52f, KeyHeight = 40f, Gap = 4f, Margin = 18f; // canvas units
    private const float PartOfScreen = 0.57f; // the rest belongs to what is written
    private const string Latin = "abcdefghijklmnopqrstuvwxyz";
    /// <summary>
    /// Thirteen signs fill the first row exactly, so the letters begin a row of their own. The
    /// length is also the index of the first letter in the list of keys.
    /// </summary>
    private const string Figures = "1234567890-'.";

    /// <summary>
    /// Figures and signs are Letter, too: they go through Shown and use up Shift as letters do.
    /// </summary>
    private enum Role : byte { Letter, Shift, Alphabet, Space, Backspace, Confirm }

    private sealed class Key
    {
        public Role role;
        public char letter;
        public int row;
        public UIRect rect = null!;
        public UIText text = null!;
        public UIImage glyph = null!;
    }

    /// <summary>
    /// Its order is a rule: figures, letters, then the wide keys with Confirm last. HasCapitals and
    /// Rewrite find the first letters by index, and StepRow takes the number of rows from the last
    /// key.
    /// </summary>
    private readonly List<Key> keys = [];
    private UICanvas canvas = null!;
    private UIRect board = null!;
    private TouchArea touchArea = null!;
    private UIImage focus = null!;
    /// <summary>
    /// The second alphabet is Latin, for a language that has its own letters; those are shown
    /// first.
    /// </summary>
    private bool isSecondAlphabet, isShifted;
    /// <summary>
    /// One of the keys in the list, so MakeKeys has to choose again after it has destroyed the old
    /// ones.
    /// </summary>
    private Key chosen = null!;

    public bool IsVisible => Object.Active;

    /// <summary>How much of the screen it covers from below, in canvas units.</summary>
    public float CoveredHeight => IsVisible ? board.PixelBox.Max.Y / canvas.PixelsPerUnit : 0f;

    public override void OnCreated()
    {
        canvas = Widgets.Canvas("canvas", Object, SortingLayers.Prompt, order: 1);
        board = Widgets.Image("board", canvas.Rect, "ui/panel_dark").Rect;
        touchArea = board.Object.Add<TouchArea>();
        focus = Widgets.Image("focus", board, "ui/focus", Widgets.Ember);
    }

    /// <param name="isShown">Somebody types, and not on a keyboard.</param>
    /// <param name="startsWithCapital">Nothing is written yet.</param>
    public void SetShown(bool isShown, bool startsWithCapital)
    {
        // The prompt calls this frame after frame while somebody types. Without the return the
        // keys would be rebuilt each time, and Shift, alphabet and focus would be lost.
        if (isShown == IsVisible)
            return;
        Object.Active = isShown;
        if (!isShown)
            return;
        isShifted = startsWithCapital;
        isSecondAlphabet = false;
        MakeKeys();
    }

    #region Input

    /// <summary>The key that ends the typing was pressed in this frame.</summary>
    public bool IsConfirmedBy(Player player) => IsVisible && (player.toggleMainMenu.isDown || Pressed(player)?.role == Role.Confirm);

    /// <summary>The text with what was typed since the last frame.</summary>
    public string Amend(string text, Player player)
    {
        // Directions win over presses, and a step of the focus ends in the unchanged text below.
        if (player.menusNavigateLeft.IsDownOrHeldRepeatThisFrame)
            Step(-1);
        else if (player.menusNavigateRight.IsDownOrHeldRepeatThisFrame)
            Step(1);
        else if (player.menusMoveUp.IsDownOrHeldRepeatThisFrame)
            StepRow(-1);
        else if (player.menusMoveDown.IsDownOrHeldRepeatThisFrame)
            StepRow(1);
        else if (Pressed(player) is { } key) // first: players may have given others the same button
            return Type(text, key);
        else if (player.menus_npc_confirmSecondary.IsDownOrHeldRepeatThisFrame)
            return InputPrompt.WithoutLastSign(text);
        else if (player.menus_refresh.isDown)
            return text + ' ';
        return text;
    }

    private Key? Pressed(Player player)
    {
        // A pad presses the key in focus, a finger the one under the first touch. A touch between
        // two keys finds null.
        if (player.menusGoForward.isDown)
            return chosen;
        if (!touchArea.IsDown || Touches.Count == 0)
            return null;
        return keys.Find(static key => key.rect.PixelBox.Contains(Touches.All[0].Position));
    }

    private string Type(string text, Key key)
    {
        Choose(key);
        switch (key.role)
        {
            case Role.Letter:
                // Read before Rewrite clears the flag: with Shift on, a gives A, and a b after it
                // stays small.
                string letter = Shown(key.letter);
                if (isShifted)
                    Rewrite(capitals: false); // a name has one capital
                return text + letter;
            case Role.Space:
                return text + ' ';
            case Role.Backspace:
                return InputPrompt.WithoutLastSign(text);
            case Role.Shift:
                Rewrite(!isShifted);
                break;
            case Role.Alphabet:
                isSecondAlphabet = !isSecondAlphabet;
                MakeKeys();
                break;
        }
        return text;
    }

    private void Step(int by)
    {
        var row = keys.FindAll(key => key.row == chosen.row);
        // Adding the count keeps the index from falling below zero: left of the first of 13 keys
        // is (0 - 1 + 13) % 13 = 12, the last.
        Choose(row[(row.IndexOf(chosen) + by + row.Count) % row.Count]);
    }

    /// <summary>To the nearest key of the next row.</summary>
    private void StepRow(int by)
    {
        int rows = keys[^1].row + 1;
        int row = (chosen.row + by + rows) % rows;
        float x = chosen.rect.AnchoredPosition.X;
        // The way back may end elsewhere. With the 26 Latin letters and Shift, s has its middle at
        // 324 and leads down to Space at 268; up from there is r, at 268 as well.
        Choose(keys.FindAll(key => key.row == row).MinBy(key => MathF.Abs(key.rect.AnchoredPosition.X - x))!);
    }

    private void Choose(Key key)
    {
        chosen = key;
        (focus.Rect.AnchorMin, focus.Rect.AnchorMax, focus.Rect.Pivot) = (key.rect.AnchorMin, key.rect.AnchorMax, key.rect.Pivot);
        (focus.Rect.AnchoredPosition, focus.Rect.SizeDelta) = (key.rect.AnchoredPosition, key.rect.SizeDelta + new Vector2(10f));
    }

    #endregion

    #region Keys

    /// <summary>The signs have others behind them: addresses need a colon, lists a comma.</summary>
    private string Shown(char letter) => !isShifted ? letter.ToString() : letter switch
    {
        '-' => "_",
        '\'' => ",",
        '.' => ":",
        _ => letter.ToString().InCapitals(),
    };

    /// <summary>Figures come first, then the letters.</summary>
    private bool HasCapitals => keys[Figures.Length].letter is var letter && letter.ToString().InCapitals() != letter.ToString();

    /// <summary>
    /// Also gives the letter keys their first words, which Add leaves out. The Shift key shows what
    /// a press would bring: ABC while letters are small, abc while they are capitals.
    /// </summary>
    private void Rewrite(bool capitals)
    {
        isShifted = capitals;
        foreach (var key in keys)
        {
            if (key.role == Role.Letter)
            {
                key.text.Text = Shown(key.letter);
            }
            else if (key.role == Role.Shift) // what comes of it
            {
                key.text.Text = string.Concat(
                    keys.Skip(Figures.Length).Take(3).Select(first => isShifted ? first.letter.ToString() : first.letter.ToString().InCapitals()));
            }
        }
    }

    private void MakeKeys()
    {
        var language = Language.Current;
        foreach (var key in keys)
            key.rect.Object.Destroy();
        keys.Clear();
        // Extra letters of a language without its own alphabet follow z. With three of them, 13 +
        // 26 + 3 = 42 keys take rows 0 to 3, and the wide keys get row 4.
        string letters = !language.hasOwnAlphabet ? Latin + language.ownLetters : isSecondAlphabet ? Latin : language.ownLetters;
        int row = 0;
        for (int i = 0; i < Figures.Length + letters.Length; i++)
        {
            row = i / Columns;
            bool isFigure = i < Figures.Length;
            Add(Role.Letter, isFigure ? Figures[i] : letters[i - Figures.Length], row, i % Columns, 1);
        }

        row++;
        var player = game.SystemPlayer!;
        int at = 0;
        // The letters have to be in the list by now, as HasCapitals looks at the first of them. A
        // script without capitals gets no Shift key.
        if (HasCapitals)
            AddWide(Role.Shift, "", 2, null);
        // Named by the first three letters of the alphabet that a press brings, so each has to
        // have three.
        if (language.hasOwnAlphabet)
            AddWide(Role.Alphabet, (isSecondAlphabet ? language.ownLetters : Latin)[..3], 2, null);
        // Space takes what is left of 13 columns after the 6 of Backspace and Confirm: 5 beside
        // Shift, 3 beside Shift and Alphabet, 7 with neither.
        AddWide(Role.Space, KeyCode.Space.GetLocalisedName(allowArrowSymbols: false, getShortArrowKeys: false), Columns - 6 - at, player.menus_refresh);
        AddWide(Role.Backspace, KeyCode.Backspace.GetLocalisedName(allowArrowSymbols: false, getShortArrowKeys: false), 3, player.menus_npc_confirmSecondary);
        AddWide(Role.Confirm, GetString("InputAction_Confirm"), 3, player.toggleMainMenu);

        var size = new Vector2(Columns * (KeyWidth + Gap) + 2f * Margin, (row + 1) * (KeyHeight + Gap) + 2f * Margin);
        board.Place(new Vector2(0.5f, 0f), new Vector2(0f, Margin), size);
        var screen = board.Object.Parent!.Get<UIRect>()!.Size;
        // Shrinks the board where needed, but does not enlarge it. At 764 by 212 on a screen of
        // 700 by 300, the width allows 0.87 and the height (171 - 18) / 212 = 0.72, so it becomes
        // 0.72.
        board.Object.LocalScale = new Vector2(MathF.Min(1f, MathF.Min((screen.X - 2f * Margin) / size.X, (screen.Y * PartOfScreen - Margin) / size.Y)));
        // The new keys were added after the focus, which goes to the end again to be drawn over
        // them.
        focus.Object.ChildIndex = int.MaxValue;
        // Drops a Shift that the new letters have no capitals for.
        Rewrite(isShifted && HasCapitals);
        Choose(keys[Figures.Length]);

        // Puts a key at the next free column and moves on by its width, so the order of the calls
        // is the order on the board.
        void AddWide(Role role, string words, int width, InputAction? press)
        {
            var key = Add(role, default, row, at, width);
            at += width;
            key.glyph.Picture = player.IsUsingGamepad ? press?.ControllerButtonGlyph : null;
            key.glyph.Object.Active = key.glyph.Picture != null;
            // With a picture the words begin at 34, just past its 8 + 24 units.
            float beside = key.glyph.Object.Active ? 34f : 8f;
            key.text.Rect.Stretch(new UIEdges(beside, 8f, 0f, 0f));
            key.text.WriteToFit(words, 15, key.rect.Width - beside - 8f);
        }
    }

    private Key Add(Role role, char letter, int row, int column, int width)
    {
        var plate = Widgets.Image("key", board, "ui/row");
        var size = new Vector2(width * (KeyWidth + Gap) - Gap, KeyHeight);
        // From the upper left corner of the board to the middle of the key: row 1, column 2 gives
        // x = 18 + 2 * 56 + 26 = 156 and y = -18 - 44 - 20 = -82. A key of 3 columns is 3 * 56 - 4
        // = 164 wide, as it covers the gaps within.
        plate.Rect.Place(
            new Vector2(0f, 1f), new Vector2(Margin + column * (KeyWidth + Gap) + size.X * 0.5f, -Margin - row * (KeyHeight + Gap) - size.Y * 0.5f), size);
        // The position is that of the middle, so the pivot has to be there, too.
        plate.Rect.Pivot = new Vector2(0.5f);
        var glyph = Widgets.Image("glyph", plate.Rect, null);
        glyph.KeepsAspect = true;
        glyph.Rect.Place(new Vector2(0f, 0.5f), new Vector2(8f, 0f), new Vector2(24f));
        glyph.Object.Active = false;
        var text = Widgets.Label("letter", plate.Rect, 20);
        text.Wraps = false;
        var key = new Key { role = role, letter = letter, row = row, rect = plate.Rect, text = text, glyph = glyph };
        keys.Add(key);
        return key;
    }

    #endregion
}
