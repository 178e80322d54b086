// Each joins the game by its name in `nav` as it is loaded.
import '../shell/account/forms/forms.ts';
